"""Clean-up: what is too small to be read takes the colour around it."""

BESIDE = ((1, 0), (-1, 0), (0, 1), (0, -1))
AROUND = BESIDE + ((1, 1), (-1, 1), (1, -1), (-1, -1))


def clusters(values, kind=lambda value: value, steps=BESIDE):
    """Places that touch and hold the same, each set with the places right beside it."""
    seen = set()
    for start in sorted(values):
        if start in seen:
            continue
        mine, cluster, rest, border = kind(values[start]), {start}, [start], []
        while rest:
            x, y = rest.pop()
            for dx, dy in steps:
                near = (x + dx, y + dy)
                if near not in values or near in cluster:
                    continue
                if kind(values[near]) == mine:
                    cluster.add(near)
                    rest.append(near)
                elif not dx or not dy:
                    border.append(near)
        seen |= cluster
        yield cluster, border


def absorb(values, least, kind=lambda value: value, within=lambda value: None, steps=BESIDE):
    """Clusters of fewer than `least` places become what most of their border is, if that is `within` the same."""
    for cluster, border in clusters(values, kind, steps):
        if len(cluster) >= least:
            continue
        mine = within(values[next(iter(cluster))])
        models = {}
        for place in border:
            if within(values[place]) == mine:
                models.setdefault(kind(values[place]), []).append(values[place])
        if models:
            model = max(sorted(models), key=lambda each: len(models[each]))
            for place in cluster:
                values[place] = models[model][0]


def drop_scraps(values, least):
    """Takes away what floats alone."""
    for cluster, _ in list(clusters(values, kind=lambda value: None)):
        if len(cluster) < least:
            for place in cluster:
                del values[place]
