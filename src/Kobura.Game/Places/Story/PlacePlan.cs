/*
 * Parses one text block into a plan and later builds a scene from it. The constructor only fills
 * lists of rooms, holes, doors, spots and drawing actions; the actions run when the lazily made
 * AreaSet models its areas. ModelAhead can start this early, Build then fills a scene step by
 * step, and the Free methods drop the models again. A plan is a group of houses around the origin,
 * an outdoor place with land, or a set of rooms, and Extent and MakeAreas choose by that.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

/// <summary>A place of the story, or a group of houses in such a place, as a text in <c>content/places</c> describes it.</summary>
public sealed partial class PlacePlan
{
    private readonly List<PlanRoom> _rooms = [];
    private readonly List<Hole> _holes = [];
    /// <summary>
    /// Indoor plans draw both lists together with the rooms. Outdoor plans draw _things as an area
    /// of its own and _indoorThings with the rooms.
    /// </summary>
    private readonly List<Action<Model>> _things = [], _indoorThings = [];
    private readonly List<PlanDoor> _doors = [];
    private readonly List<PlanSpot> _spots = [];
    private readonly List<PlanInfo> _infos = [];
    private readonly List<(string Name, string Kind, Vector3 At)> _places = [];
    private readonly Dictionary<string, Vector3> _sights = [];
    private readonly List<(string Play, Vector3 At, float Yaw, string[] Guests)> _gatherings = [];
    private readonly List<Vector3> _baskets = [];
    private readonly List<Bounds> _platforms = [];
    private readonly List<Action<Model>> _farThings = [];
    /// <summary>
    /// Made on first use, since MakeAreas needs the land, the rooms and the radius that the
    /// constructor has yet to read.
    /// </summary>
    private readonly Lazy<AreaSet> _areas;

    /// <summary>
    /// The list that new drawing actions join, either _things or _indoorThings. It is chosen while
    /// a line is read, not when its action runs.
    /// </summary>
    private List<Action<Model>> _currentThings;

    // 0 for places other than groups of houses.
    private float _groupRadius;

    private float? _outlookHeight;
    private (Vector3 At, float Yaw)? _start;

    public PlacePlan(TextBlock block)
    {
        Scene = block.Name;
        _currentThings = _things;

        // Other lines take their heights from the ground, so it comes first.
        PlanLine[] others = [.. block.Lines.Select(static l => new PlanLine(l)).Where(l => !TryReadLand(l))];
        // The array above is filled at once, so each line has passed TryReadLand by now and no
        // hill or way is missing.
        _land = MakeLand();
        // The filter is lazy, so planting lines and other lines are handled one by one in the
        // order of the text. An "indoors" line therefore also counts for the planting lines after
        // it.
        foreach (var line in others.Where(l => !TryReadPlanting(l)))
        {
            Read(line);
        }

        _areas = new Lazy<AreaSet>(MakeAreas);
    }

    public string Scene { get; }

    public string ArrivalScreen { get; private set; } = "";

    public IReadOnlyList<PlanDoor> Doors => _doors;

    public IReadOnlyList<PlanSpot> Spots => _spots;

    /// <summary>
    /// Land goes before the group radius, and the radius before the rooms. A plan with none of them
    /// makes Min throw on the empty list.
    /// </summary>
    public (Vector2 Min, Vector2 Max) Extent => _land is { } land ? (land.Min, land.Max) : _groupRadius > 0f ? (new(-_groupRadius), new(_groupRadius)) : (
        new(_rooms.Min(static r => r.Min.X), _rooms.Min(static r => r.Min.Y)), new(_rooms.Max(static r => r.Max.X), _rooms.Max(static r => r.Max.Y)));

    public int NamedPlaceCount => _places.Count;

    public string NearestPlace(Vector3 at) => _places.Count == 0 ? "" : _places.MinBy(p => Vector3.Distance(p.At, at)).Name;

    /// <summary>0 for the ground.</summary>
    public int PlatformAt(Vector3 at) => _platforms.FindIndex(p => p.Contains(at)) + 1;

    /// <summary>
    /// Gives each room a point to look from, at a height of 1.6 by a door, and a point to look at
    /// across the room.
    /// </summary>
    internal IEnumerable<(Vector3 Door, Vector3 Corner)> RoomViews => _rooms.Select(r =>
    {
        // The view from a corridor's door would only show the wall opposite.
        var size = r.Max - r.Min;
        // Axis 0 is X and 1 is Y of the plan, which is Z in the world. The indexers below then
        // serve corridors in both directions.
        int axis = size.X > size.Y ? 0 : 1;
        // More than four times as long as wide counts as a corridor: 30 by 3 does, as 30 > 12. Its
        // view runs along the middle, from 1 inside one end to 1 inside the other.
        if (size[axis] > size[1 - axis] * 4f)
        {
            var (from, to) = ((r.Min + r.Max) / 2f, (r.Min + r.Max) / 2f);
            (from[axis], to[axis]) = (r.Min[axis] + 1f, r.Max[axis] - 1f);
            return (new Vector3(from.X, 1.6f, from.Y), new Vector3(to.X, 1.8f, to.Y));
        }

        // The opening is made at 0 just to ask whether one can walk through it, which leaves out
        // windows and panes.
        var ways = _holes.Where(h => r.HasWallAt(h.At) && h.Make(0f).IsWalkable).Select(static h => h.At);
        // Walkable holes in the room's own walls come first; the plan's doors serve only when
        // there are none, and they aren't checked against the room. Clamping moves the point 0.3
        // inside the walls. First throws if the plan has neither.
        var door = Vector2.Clamp(ways.Concat(_doors.Select(static d => new Vector2(d.At.X, d.At.Z))).First(), r.Min + new Vector2(0.3f), r.Max - new Vector2(0.3f));
        var middle = (r.Min + r.Max) / 2f;
        // Takes the corner diagonally opposite the door, 0.4 away from both walls: a door in the
        // lower half of X looks to the upper end, and the same for Y.
        var corner = new Vector2(door.X < middle.X ? r.Max.X - 0.4f : r.Min.X + 0.4f, door.Y < middle.Y ? r.Max.Y - 0.4f : r.Min.Y + 0.4f);
        return (new Vector3(door.X, 1.6f, door.Y), new Vector3(corner.X, 2.4f, corner.Y));
    });

    /// <summary>
    /// A plan without a start line begins at its first door, so it needs at least one of the two.
    /// </summary>
    public (Vector3 At, float Yaw) Start => _start ?? (_doors[0].Arrival, _doors[0].Yaw);

    public string DiscoveryPlace { get; private set; } = "";

    public IReadOnlyList<PlanInfo> Infos => _infos;

    public void ModelAhead() => _areas.Value.PrepareInBackground();

    public bool IsReady => _areas.Value.IsReady;

    public void BuildBelow(SceneObject it) => _areas.Value.BuildBelow(it);

    public void ShowFar(SceneObject it) => new Prop(m => _farThings.ForEach(add => add(m))).Build(it);

    public void FreeModels()
    {
        // Asking for the value would make the areas just to empty them, so plans that were never
        // modelled are left alone.
        if (_areas.IsValueCreated)
        {
            _areas.Value.DropModels();
        }
    }

    public void FreeUnvisitedModels()
    {
        if (_areas is { IsValueCreated: true, Value.IsVisited: false })
        {
            _areas.Value.DropModels();
        }
    }

    /// <summary>
    /// Runs only as far as the caller enumerates it. Colliders, places, baskets, gatherings and
    /// spots come after the last progress value, so a caller that stops early gets a scene without
    /// them.
    /// </summary>
    public IEnumerable<float> Build(Scene scene)
    {
        foreach (float progress in _areas.Value.Build(scene))
        {
            yield return progress;
        }

        if (IsOutside)
        {
            AddLandColliders(scene);
        }

        Places.Spots.AddPlaces(scene, _places, _sights);
        foreach (var ring in _baskets)
        {
            BasketCounter.AddTo(scene, ring);
        }

        foreach (var (play, at, yaw, guests) in _gatherings)
        {
            Npc.Gathering.AddTo(scene, play, at, yaw, guests);
        }

        foreach (var spot in _spots)
        {
            scene.Add(spot.Name, spot.At, new Vector3(0f, spot.Yaw, 0f));
        }
    }

    private void Read(PlanLine line)
    {
        switch (line.Field)
        {
            case "room":
                _rooms.Add(new PlanRoom(line));
                break;
            case "shaft":
                var (low, high) = (line.Point(0), line.Point(2));
                // The shaft must lie strictly inside a room from an earlier line, without touching
                // its walls. If no such room is found, this throws.
                _rooms.Find(r => r.Min.X < low.X && r.Min.Y < low.Y && r.Max.X > high.X && r.Max.Y > high.Y)!.Shaft =
                    new Bounds(new Vector3(low.X, 0f, low.Y), new Vector3(high.X, line.Number(4), high.Y));
                break;
            case "indoors":
                // The things of all following lines are in rooms.
                _currentThings = _indoorThings;
                break;
            case "class":
                AddClass(line);
                break;
            case "gap":
                _holes.Add(new Hole(line.Point(0), at => Opening.Gap(at, line.Number(2), line.Number(3, 2.5f))));
                break;
            case "slide":
                _holes.Add(new Hole(line.Point(0), Opening.Sliding));
                break;
            case "leaf":
                _holes.Add(new Hole(line.Point(0), Opening.Door));
                break;
            case "wings":
                _holes.Add(new Hole(line.Point(0), Opening.Double));
                break;
            case "window":
                AddWindow(line);
                break;
            case "pane":
                _holes.Add(new Hole(line.Point(0), at => new Opening(OpeningKind.ShopWindow, at, line.Number(2), line.Number(3, 1.1f), line.Number(4, 2.3f))));
                break;
            case "put":
                AddPut(line);
                break;
            case "far":
                // Far things have a list of their own, which ShowFar draws, so they don't belong
                // to any area.
                _farThings.Add(m => m.Put(FindModel(line), At(line), line.Number(3, 0f), line.Number("size", 1f)));
                break;
            case "label":
                DiscoveryPlace = line.Words;
                break;
            case "outlook":
                _outlookHeight = line.Number(0);
                break;
            case "basket":
                _baskets.Add(new Vector3(line.Number(0), 2.32f, line.Number(1)));
                break;
            case "screen":
                ArrivalScreen = line[0];
                break;
            case "platform":
                // The floor takes its height from the ground at the first corner alone. With a
                // floor at 3, the platform holds everything from 2 to 9, so someone standing or
                // jumping on it is still counted.
                float floor = GroundHeight(line.Number(0), line.Number(1)) + line.Number("up");
                _platforms.Add(new Bounds(new Vector3(line.Number(0), floor - 1f, line.Number(1)), new Vector3(line.Number(2), floor + 6f, line.Number(3))));
                break;
            case "reach":
                _groupRadius = line.Number(0);
                break;
            case "place":
                _places.Add((line[0], line.Option("kind"), At(line)));
                // Further numbers after the position give a second point, stored 1 above its
                // ground as the sight for this name. A repeated name replaces the earlier sight.
                if (line.Count > 3)
                {
                    _sights[line[0]] = At(line, 3) + Vector3.UnitY;
                }

                break;
            case "gather":
                _gatherings.Add((line[0], At(line), line.Number(3, 0f), line.Words.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)));
                break;
            case "photo":
                _spots.Add(new PlanSpot("InterestingObject_" + line[0], At(line) + Vector3.UnitY, 0f));
                break;
            case "thing":
                // The name is passed on only if the line has one; otherwise it is null.
                _currentThings.Add(m => m.Thing(line[0], At(line), line.Number(3, 0f), line.Number("size", 1f), line.Has("name") ? line.Option("name") : null));
                break;
            case "write":
                AddWriting(line);
                break;
            case "lock":
                _currentThings.Add(m => m.Thing("locked/" + line.Option("look", "locker"), At(line), line.Number(3), name: line[0]));
                break;
            case "info":
                AddInfo(line);
                break;
            case "door":
                AddDoor(line);
                break;
            case "exit":
                AddExit(line);
                break;
            case "stairs":
                AddStairs(line);
                break;
            case "start":
                _start = (At(line, 0), line.Number(2, 0f));
                break;
            case "spot":
                _spots.Add(new PlanSpot(line[0], At(line), line.Number(3, 0f)));
                break;
            default:
                // Thrown from the constructor, so one unknown word keeps the whole plan from being
                // made.
                throw line.Fault("begins with a word that no plan knows");
        }
    }

    /// <summary>
    /// Reads X and Z from two neighbouring values and adds "up" to the ground height there. The
    /// default skips value 0, which is mostly a name: "Oak 4 7 up:2" on ground at 1.5 gives (4,
    /// 3.5, 7). Before MakeLand has run, the ground would count as 0.
    /// </summary>
    private Vector3 At(PlanLine line, int first = 1) => new(line.Number(first), GroundHeight(line.Number(first), line.Number(first + 1)) + line.Number("up"), line.Number(first + 1));

    private void AddPut(PlanLine line) =>
        _currentThings.Add(m => m.Put(FindModel(line), At(line), line.Number(3, 0f), line.Number("size", 1f), line.Has("tint") ? line.Color("tint", Palette.White) : null));

    private void AddInfo(PlanLine line)
    {
        var info = new PlanInfo((int)line.Number(0), At(line), line.Option("behind"));
        _infos.Add(info);
        // The look is optional: without one the info is still listed, but nothing is drawn for it.
        if (line.Has("look"))
        {
            _currentThings.Add(m => m.Put(Kit.Find(line.Option("look")) ?? throw line.Fault("has a look that doesn't exist"), info.At, line.Number(3, 0f)));
        }
    }

    /// <summary>Windows with a curtain must face south: the sun shines in through them.</summary>
    private void AddWindow(PlanLine line)
    {
        float width = line.Number(2, 2f);
        _holes.Add(new Hole(line.Point(0), at => new Opening(OpeningKind.Window, at, width, line.Number("low", 0.95f), line.Number("top", 2.4f))));
        LetMoonIn(line.Point(0), width, line.Has("curtain"));
        if (line.Has("curtain"))
        {
            _currentThings.Add(m => School.Daylight.Draw(m, new Vector3(line.Number(0), 0f, line.Number(1) + 0.1f), width, line.Color("curtain", Palette.Cream)));
        }
    }

    /// <summary>
    /// Waits until drawing, since rooms and holes from later lines matter here too. The pattern
    /// matches exactly one room, so a window between two rooms, or one in no room's wall, lets in
    /// no moonlight.
    /// </summary>
    private void LetMoonIn(Vector2 window, float width, bool hasCurtain) => _currentThings.Add(m =>
    {
        // Moonlight needs a window in an outer wall, which touches a single room.
        if (_rooms.Where(r => r.HasWallAt(window)).ToArray() is [var room])
        {
            room.LetMoonIn(m, window, width, hasCurtain, _holes);
        }
    });

    private void AddWriting(PlanLine line) => _currentThings.Add(m =>
    {
        float size = line.Number("size", 0.2f);
        var sign = new Model();
        if (line.Has("board"))
        {
            // The board is one letter size wider than the text and 1.7 sizes high. For a size of
            // 0.2 that is 0.34, starting 0.17 below the origin to centre it on the writing.
            sign.Post(line.Color("board", Palette.Teal), 0f, -size * 0.85f, 0f, Lettering.Width(line.Words, size) + size, size * 1.7f, 0.03f, 0.01f);
        }

        // A depth of 0.018 is just more than half the board's 0.03, which keeps the letters in
        // front of its face.
        Lettering.Write(sign, line.Words, new Vector3(0f, 0f, 0.018f), size, line.Color("color", Palette.White));
        m.Put(sign, At(line, 0), line.Number(2, 0f));
    });

    private void AddDoor(PlanLine line)
    {
        string look = line.Option("look", "Wood");
        // A "step" on the line wins. Otherwise a raised door outdoors gets 1.2 and any other door
        // 2.5.
        var door = new PlanDoor(line[0], line.Option("entry"), At(line), line.Number(3)) { Step = line.Number("step", IsOutside && line.Has("up") ? 1.2f : 2.5f) };
        _doors.Add(door);
        if (look == "Glass" && !IsOutside)
        {
            _currentThings.Add(m => m.Put(DoorLooks.WayOut, door.At + (door.Forward * 0.1f), door.Yaw));
        }

        // A door with the look "none" stays in the list and works as a door, but has no model.
        if (look != "none")
        {
            _currentThings.Add(m => m.Put(Kit.Find("DoorLooks." + look) ?? throw line.Fault($"has a look that no door has, \"{look}\""), door.At + (door.Forward * 0.08f), door.Yaw));
        }
    }

    private void AddExit(PlanLine line)
    {
        var at = At(line);
        float yaw = line.Number(3);
        // An exit has no model: its trigger lies at the very point of the line, by default 4 wide.
        _doors.Add(new PlanDoor(line[0], line.Option("entry"), at, yaw) { TriggerSpot = at, TriggerWidth = line.Number("width", 4f), Step = 3f });
    }

    private void AddStairs(PlanLine line)
    {
        // Stairs stand at height 0 and don't follow the ground, unlike what At places.
        var at = new Vector3(line.Number(0), 0f, line.Number(1));
        float yaw = line.Number(2);
        var turn = Angles.ToRotation(0f, yaw, 0f);
        var (up, down) = (line.Option("up"), line.Option("down"));
        _holes.Add(new Hole(line.Point(0), along => Opening.Gap(along, StairWell.Width - 0.1f, School.SchoolPlan.Storey - 0.2f)));
        _currentThings.Add(m => m.Put(StairWell.Draw(up.Length > 0, down.Length > 0, line.Color("wall", Palette.Cream), line.Color("dado", Palette.WoodLight)), at, yaw));
        if (!IsOutside)
        {
            _currentThings.Add(m => m.Put(DoorLooks.WayOut, at + new Vector3(0f, 0.32f, 0f), yaw));
        }

        _currentThings.Add(m => NameStairs(m, line, at, yaw));
        // A staircase gives up to two doors, one for each direction that has a key, and both face
        // the same way.
        if (up.Length > 0)
        {
            AddFlight(up, line.Option("above"), StairWell.UpperLanding, -1f);
        }

        if (down.Length > 0)
        {
            AddFlight(down, line.Option("below"), StairWell.LowerLanding, 1f);
        }

        // The door's point is moved one unit sideways, up to -1 and down to 1, and its trigger
        // lies on the landing of that flight. Both offsets are turned with the stairs, so they fit
        // at any yaw.
        void AddFlight(string key, string entry, Vector3 landing, float side) =>
            _doors.Add(new PlanDoor(key, entry, at + Vector3.Transform(new Vector3(side, 0f, 0f), turn), yaw) { TriggerSpot = at + Vector3.Transform(landing, turn), Step = 1.8f });
    }

    private AreaSet MakeAreas()
    {
        var (min, max) = Extent;
        // Groups are tested first and get a single area with _things only.
        if (_groupRadius > 0f)
        {
            return new AreaSet(new Bounds(new Vector3(min.X, -1f, min.Y), new Vector3(max.X, 16f, max.Y)), new Area("Things", DrawThings));
        }

        if (IsOutside)
        {
            var bounds = new Bounds(new Vector3(min.X, -2f, min.Y), new Vector3(max.X, 20f, max.Y));
            var (land, things) = (new Area("Land", DrawLand, SquareSideMetres: 60f), new Area("Things", DrawThings));
            // The rooms are an area only if there are some, and DrawRooms is what draws the things
            // after an "indoors" line.
            return _rooms.Count == 0 ? new AreaSet(bounds, land, things) : new AreaSet(bounds, land, things, new Area("Rooms", DrawRooms, [bounds]));
        }

        // The box reaches 6 beyond the rooms on each side, and the area below another 20: rooms
        // from 0 to 10 give a box from -6 to 16 and an area from -26 to 36.
        var box = new Bounds(new Vector3(min.X - 6f, -4f, min.Y - 6f), new Vector3(max.X + 6f, 7f, max.Y + 6f));
        var rooms = new Area("Rooms", DrawRooms, [new Bounds(box.Min - new Vector3(20f), box.Max + new Vector3(20f))]);
        return _outlookHeight is { } height ? new AreaSet(box, rooms, new Area("Outlook", m => Outlook.Draw(m, min, max, height)) with { SquareSideMetres = 100f }) : new AreaSet(box, rooms);
    }

    private void DrawThings(Model m) => _things.ForEach(add => add(m));

    private Model DrawRooms()
    {
        var m = new Model();
        foreach (var room in _rooms)
        {
            room.Draw(m);
        }

        // The walls are drawn for all rooms in one call, as a hole isn't tied to a room and is
        // known only by its position.
        RoomWalls.Draw(m, _rooms, _holes);
        _indoorThings.ForEach(add => add(m));
        // Outdoors these things have their own area and would be drawn twice here.
        if (!IsOutside)
        {
            DrawThings(m);
        }

        return m;
    }
}
