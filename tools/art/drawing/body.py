"""The body that all people have, in three poses: one step, standing, the other step."""

from drawing.pixels import in_rows
from drawing.solids import ball, carve, cloth, front, limb, melt
from drawing.view import FACINGS, View

EYE = ("s", "s")


class Person:
    """The joints of a body with its weight on one foot (step -1 or 1) or over both (0); who runs leans forward."""

    def __init__(self, view, step, tall=1.0, wide=1.0, stoop=0.0, size=5.8, run=False):
        self.view, self.step, self.tall, self.wide, self.size, self.run = view, step, tall, wide, size, run
        self.stoop = stoop + (5.0 if run else 0.0)
        self.drop = (0.0 if step else 1.0) if run else -1.1 if step else 0.0
        self.x = step * 0.6
        self.hip = 14 * tall + self.drop
        self.shoulder = 26 * tall + self.drop - self.stoop * 0.4
        self.head = (self.x, self.shoulder + 1.0 + size - self.stoop * (0.3 if run else 0.6), 0.6 + self.stoop)
        self.lag = -step * 0.9
        self.open = -3.0 if view.facing in ("left", "right") else 0.0  # more of a face is seen from the side

    def legs(self, material="trousers", boots="boots", stride=5.0, skirt=False, apart=2.9, thick=2.5):
        """One foot is lifted; in skirts the far one, so high that the hem hides it: the near one shows the step."""
        stride *= 1.5 if self.run else 1
        rise = 4.6 if self.run else 3.0 if skirt else 1.2
        for side in (-1, 1):
            ahead = self.step * side
            lifted = ahead > 0 if skirt and self.view.facing == "up" else ahead < 0
            foot = (side * apart + self.x * 0.4, 1.9 + (rise if lifted else 0),
                    ahead * stride * (0.5 if skirt and lifted else 1))
            knee = (side * apart + self.x * 0.7, 7.5 * self.tall, ahead * stride * 0.5 + (2.2 if self.run else 0.8))
            if self.run and not self.step and side > 0:  # one leg swings past the other
                foot, knee = (foot[0] + 0.8, 8.0, -5.0), (knee[0] + 0.6, 9.0, 3.6)
            group = f"leg {side}"
            if not skirt:
                hip = (side * apart * 0.9 + self.x, self.hip, 0)
                self.view.add(material, limb(hip, knee, thick, thick * 0.88), group)
            self.view.add(boots, limb(knee if not skirt else foot, foot, thick * 0.88, thick * 0.8), group)
            self.view.add(boots, limb(foot, (foot[0], foot[1] - 0.1, foot[2] + 2.2), thick * 0.8, thick * 0.72), group)

    def hand(self, side, swing=4.0):
        return (side * 8.0 * self.wide + self.x, self.hip + 1.0, -self.step * side * swing + 0.8)

    def arm(self, side, sleeve, hand=None, skin="skin", thick=2.5, bare=None):
        """`bare` is what covers the arm below the elbow, if not the sleeve."""
        hand = hand or self.hand(side)
        top = (side * 5.6 * self.wide + self.x, self.shoulder - 2.0, self.stoop * 0.3)
        elbow = tuple((p + q) / 2 for p, q in zip(top, hand))
        elbow = (elbow[0] + side * 0.8, elbow[1] - 0.6, elbow[2] - 1.0)
        self.view.add(sleeve, limb(top, elbow, thick, thick * 0.95), f"arm {side}")
        self.view.add(bare or sleeve, limb(elbow, hand, thick * 0.95, thick * 0.85), f"arm {side}")
        self.view.add(skin, ball(hand[0], hand[1] - 1.2, hand[2] + 0.5, max(1.8, thick * 0.72)), f"hand {side}")

    def torso(self, material, hem=0.4, flare=6.4, folds=0, depth=0.08, belt=None, knee=0.0):
        """A coat or dress from the shoulders to its hem, a share of the hip's height; a `knee` pushes it forward."""
        w, s = self.wide, self.stoop
        low = self.hip * hem
        rings = ((self.shoulder + 1.2, 3.2, 3.0, self.x, s * 0.5), (self.shoulder - 1.6, 6.0 * w, 4.4, self.x, s * 0.4),
                 (self.hip + 2, 5.2 * w, 4.5 * w, self.x, 0),
                 (low, flare * w, flare * 0.85 * w, self.x + self.lag * 0.6, 0))
        body = cloth(rings, folds, depth, 0.4)
        if knee and self.step:
            side = self.step * 3.4 * w
            thigh = limb((side, self.hip - 1, 1.5), (side, low + 2.4, flare * 0.85 * w - 3.4 + knee), 3.0, 3.6)
            body = melt(body, thigh, 0.4)
        self.view.add(material, body, "torso")
        if belt:
            ends = (self.hip + 2.8, self.hip + 1.0)
            self.view.add(belt, cloth([(end, 5.7 * w, 5.0 * w, self.x) for end in ends]), "belt")

    def face(self, skin="skin", eye=EYE, nose=1.1):
        x, y, z = self.head
        r = self.size
        tip = ball(x, y - 1.4, z + r * 0.92, nose, nose * 0.9, nose + 0.4)
        self.view.add(skin, melt(ball(x, y, z, r, r, r * 0.93), tip), "head")
        for side in (-1, 1):
            ahead = 0.86 if self.view.facing == "down" else 0.60  # from the side an eye looks better further back
            self.view.type(eye, x + side * r * 0.4, y - 0.2, z + r * ahead, 4.0)

    def hair(self, material, fringe=1.5, back=0.0, more=0.9, lean=1.5, bow=0.0):
        """A cap of hair; `fringe` is how high over the eyes it begins, `back` how far it covers the ears."""
        x, y, z = self.head
        r = self.size + more
        face = front(y + fringe, z + back + self.open * 0.8, lean, bow, x)
        self.view.add(material, carve(ball(x, y + 0.5, z - 0.5, r, r, r), face), "hair")


def sheet(figure, shadow=9):
    """Step, stand, step; down, left, right, up. `shadow` is half as wide as the spot under the feet."""
    frames = []
    for facing in FACINGS:
        for step in (-1, 0, 1):
            view = View(32, 48, 43, facing)
            figure(view, step)
            frames.append(view.picture().shadowed(16, 43, shadow, shadow / 3, alpha=8))
    # The feet stand near the lower edge of the cell, whose middle is the person's place.
    return in_rows(frames, 3).with_settings(pivot=[0.5, 0.3333])
