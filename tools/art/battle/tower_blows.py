"""What bursts at the top of the tower: hot wax as it is known from the road, in red."""

from battle.blows import DRAWINGS as KNOWN


def red_wax():
    tallow = KNOWN["blows/Wax"]()
    return tallow.recoloured("PN HN cB wB TY FA WF").with_settings(**tallow.settings)


DRAWINGS = {"blows/RedWax": red_wax}
