/*
 * Gathers colliders, areas and links from the world in the constructor, so that Run can work
 * without touching the world again. Run sorts the solids into tiles, builds the tiles that need
 * it, takes the others from the old mesh and puts them together as a new NavMesh. The old mesh is
 * read but not altered.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>One build of a <see cref="NavMesh"/>, with everything that the worker thread needs, copied from the world beforehand.</summary>
internal sealed class NavBuild
{
    // Anything larger is ground or sky, and its size doesn't show how far people can walk.
    private const float VastMetres = 120f;

    private readonly List<NavSolid> _solids = [];
    private readonly List<NavZone> _zones = [];
    private readonly List<NavJump> _jumps = [];
    /// <summary>
    /// A solid is listed under every tile it reaches, so a tile can be built from its own list
    /// alone.
    /// </summary>
    private readonly Dictionary<(int X, int Z), List<NavSolid>> _byTile = [];

    /// <param name="changed">Boxes in which the ground is built again; null builds all of it.</param>
    public NavBuild(World world, IReadOnlyList<Bounds>? changed)
    {
        Changed = changed;
        foreach (var c in world.Get<PhysicsWorld>().SceneryColliders)
        {
            if (c.BlocksPaths)
            {
                c.AddTo(_solids);
            }
        }

        foreach (var component in world.Live<NavArea>())
        {
            var area = (NavArea)component;
            // A matrix without an inverse, such as one with a scale of zero, encloses no ground,
            // so that area is left out.
            if (Matrix4x4.Invert(area.Transform.WorldMatrix, out var into))
            {
                // Takes a world position into the space of the area, then moves the middle of the
                // box to the origin, where the box reaches half its size along each axis.
                _zones.Add(new NavZone(into * Matrix4x4.CreateTranslation(-area.Center), area.Size / 2f, (byte)area.Area));
            }
        }

        foreach (var component in world.Live<NavLink>())
        {
            var link = (NavLink)component;
            _jumps.Add(new NavJump(link.Transform.Point(link.Start), link.Transform.Point(link.End), link.IsTwoWay));
        }
    }

    public IReadOnlyList<Bounds>? Changed { get; }

    /// <summary>
    /// Call this once for each instance, because a second call would enter every solid into the
    /// tile lists again.
    /// </summary>
    public NavMesh Run(NavMesh? old)
    {
        SortIntoTiles();
        // Sorting makes the order of the tiles independent of the order in which the solids
        // arrived.
        var places = _byTile.OrderBy(static t => t.Key).ToArray();
        var tiles = new NavTile?[places.Length];
        if (Changed is null || old is null)
        {
            // A build of all the ground uses all processors, because the player waits for it. Smaller builds run during play and use only one.
            Parallel.For(
                0,
                places.Length,
                NavTile.NewColumns,
                (i, _, columns) =>
                {
                    // Each tile writes to its own slot, and each worker keeps its own columns as
                    // scratch space, so no lock is needed.
                    tiles[i] = Build(places[i], columns);
                    return columns;
                },
                static _ => { });
        }
        else
        {
            var kept = old.Tiles.ToDictionary(static t => (t.X, t.Z));
            var columns = NavTile.NewColumns();
            for (int i = 0; i < places.Length; i++)
            {
                // An unchanged tile that the old mesh lacks stays null and is dropped below. Old
                // tiles that no solid reaches any more vanish, since they aren't among the places.
                tiles[i] = Changed.Any(c => Touches(c, places[i].Key)) ? Build(places[i], columns) : kept.GetValueOrDefault(places[i].Key);
            }
        }

        return new NavMesh(tiles.OfType<NavTile>(), _jumps);
    }

    private NavTile? Build(KeyValuePair<(int X, int Z), List<NavSolid>> place, NavColumns columns) =>
        NavTile.Build(place.Key.X, place.Key.Z, place.Value, CollectionsMarshal.AsSpan(_zones), columns);

    private static bool Touches(in Bounds bounds, (int X, int Z) tile)
    {
        // The same margin as in SortIntoTiles, so that a change just outside a tile also rebuilds
        // it.
        float edge = NavGrid.CellMetres * 3f;
        return bounds.Max.X + edge >= tile.X * NavGrid.TileMetres && bounds.Min.X - edge <= (tile.X + 1) * NavGrid.TileMetres
            && bounds.Max.Z + edge >= tile.Z * NavGrid.TileMetres && bounds.Min.Z - edge <= (tile.Z + 1) * NavGrid.TileMetres;
    }

    private void SortIntoTiles()
    {
        // The extent of all solids that aren't vast. It keeps a huge ground plane from filling the
        // dictionary with tiles far from everything else.
        Bounds? all = null;
        foreach (var solid in _solids)
        {
            if (MathF.Max(solid.Bounds.Size.X, solid.Bounds.Size.Z) < VastMetres)
            {
                all = all?.Join(solid.Bounds) ?? solid.Bounds;
            }
        }

        // With nothing but vast solids there is no extent to go by, so the build covers 120 m from
        // the origin in each direction.
        var limit = all ?? new Bounds(new Vector3(-VastMetres), new Vector3(VastMetres));
        float edge = NavGrid.CellMetres * 3f;
        foreach (var solid in _solids)
        {
            // Cuts the solid's range to the limit plus one tile, for sorting only; the solid
            // itself goes into the lists whole.
            var min = Vector3.Max(solid.Bounds.Min, limit.Min - new Vector3(NavGrid.TileMetres));
            var max = Vector3.Min(solid.Bounds.Max, limit.Max + new Vector3(NavGrid.TileMetres));
            for (int z = NavGrid.TileOf(min.Z - edge); z <= NavGrid.TileOf(max.Z + edge); z++)
            {
                for (int x = NavGrid.TileOf(min.X - edge); x <= NavGrid.TileOf(max.X + edge); x++)
                {
                    if (!_byTile.TryGetValue((x, z), out var list))
                    {
                        _byTile[(x, z)] = list = [];
                    }

                    list.Add(solid);
                }
            }
        }
    }
}
