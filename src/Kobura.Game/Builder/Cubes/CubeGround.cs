/*
 * Keeps the cubes of a land that players share and draws them in blocks. Loaded text, news from
 * the room and offline building all end in Change, which writes to the grid, raises Version and
 * marks blocks as changed. OnFrame then redraws marked blocks for a few milliseconds per frame, so
 * the grid can be ahead of what is seen; IsDrawn tells when both agree. In a room Set asks first,
 * and the cube changes once Receive gets the news. Begin replaces the land, while Write, Copy and
 * the two Keep methods save it or a part of it.
 */
using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Social;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Stage;

namespace Kobura.Game.Builder;

/// <summary>A floor on which all players put up and remove cubes. Its object is in the middle.</summary>
public sealed class CubeGround : SharedGround
{
    /// <summary>
    /// The time is checked before each block, so the last one started may run over it; blocks left
    /// over wait in _changedBlocks for the next frame.
    /// </summary>
    private const double MostDrawingMillisecondsPerFrame = 3d;

    private const float StuckCheckSeconds = 0.5f;

    /// <summary>
    /// Keys are cube places divided by CubeBlock.SideCubes. A block without a mesh has no entry.
    /// </summary>
    private readonly Dictionary<(int X, int Y, int Z), SceneObject> _blocks = [];
    /// <summary>
    /// A set, so that many changes in one block between two frames cost a single redraw.
    /// </summary>
    private readonly HashSet<(int X, int Y, int Z)> _changedBlocks = [];

    /// <summary>
    /// Numbers of standing cubes last put up by this player. KeepVisit saves just these when
    /// Visitor is not 0.
    /// </summary>
    private readonly HashSet<long> _ownCubes = [];

    /// <summary>
    /// Cubes from the loaded text that CubeGrid counts to a later version. Land writes them out
    /// again, so loading and saving here does not lose them.
    /// </summary>
    private DocumentEntry[] _cubesOfLaterVersions = [];

    private Circle? _circle;
    private float _secondsToStuckCheck;

    public CubeGrid Cubes { get; } = new();

    public bool IsDrawn => _changedBlocks.Count == 0;

    protected override DocumentKind Kind => DocumentKind.Cubes;

    protected override IEnumerable<DocumentEntry> Entries => Cubes.All.Select(static c => new DocumentEntry(c.Number, 0, [c.Cube]));

    private IEnumerable<DocumentEntry> CubesOfStrangers => IsCreators ? Client!.Document(Kind).All.Where(c => IsStranger(c.Maker)) : [];

    public bool HasStrangers => CubesOfStrangers.Any();

    /// <summary>
    /// A kept cube of a later version counts only where the grid is empty, so a cube built in its
    /// place wins. Above MostCubes the highest numbers are left out.
    /// </summary>
    private IEnumerable<DocumentEntry> Land => Entries.Concat(_cubesOfLaterVersions.Where(c => Cubes[c.Number] == 0)).OrderBy(static c => c.Number).Take(CubeGrid.MostCubes);

    /// <summary>
    /// World position of the grid's lowest corner. The object stands in the middle along X and Z
    /// but at floor height, so Y is not shifted.
    /// </summary>
    private Vector3 Corner => Transform.Position - new Vector3(CubeGrid.SideCubes / 2f, 0f, CubeGrid.SideCubes / 2f);

    public Vector3 MiddleOf(int number)
    {
        var (x, y, z) = CubeGrid.PlaceOf(number);
        return Corner + new Vector3(x + 0.5f, y + 0.5f, z + 0.5f);
    }

    internal IEnumerable<SceneObject> ShownBlocks => _blocks.Values;

    /// <summary>Shows a copy of one account's cubes, because the cubes of all players share meshes. The caller destroys the copy.</summary>
    internal SceneObject ShowAlone(long maker)
    {
        // The new grid holds only this maker's cubes, so its meshes have none of the others' cubes
        // in them. Without a client it stays empty.
        var (theirs, it) = (new CubeGrid(), World.Create("Cubes of one"));
        foreach (var cube in Client?.Document(Kind).All.Where(c => c.Maker == maker) ?? [])
        {
            theirs.Set(cube.Number, cube.Value[0]);
        }

        it.Transform.Position = Corner;
        foreach (var mesh in CubeBlock.LandMeshes(theirs))
        {
            it.AddChild("Cubes").Add<MeshRenderer>(r => (r.Mesh, r.Material) = (mesh, CubeFace.Material));
        }

        return it;
    }

    /// <summary>
    /// Only the start is moved into grid coordinates. The direction stays as it is, because the
    /// grid is never turned against the world.
    /// </summary>
    public (int? Cube, int? Before) Meet(Vector3 from, Vector3 way, float farthest) => Cubes.Meet(from - Corner, way, farthest);

    /// <summary>Puts up a cube, or removes one with 0.</summary>
    public void Set(int number, byte cube)
    {
        // An empty value stands for removal. The answer comes later: without a connection the cube
        // is then put into the grid here.
        Send([new DocumentEntry(number, 0, cube == 0 ? [] : [cube])], answer =>
        {
            if (answer == RoomRefusal.NotConnected)
            {
                Put(number, cube);
            }
            else if (answer == RoomRefusal.None && Client?.Document(Kind)[number] is { } told && told.Value[0] != Cubes[number])
            {
                // The room sends no news of a cube that it has already, but this machine lacks the cube if the player removed it offline.
                Receive([told]);
            }
        });
        // Otherwise the grid waits for the room's news or for the answer above.
        if (IsAlone || IsComingHome)
        {
            Change(number, cube);
        }

        if (cube > 0)
        {
            QuessaStatistics.Instance.postStat(DoStats.BUILD_OBJECT);
        }
    }

    /// <summary>
    /// Changes no cube here: the grid follows when the removal comes back as news. The list is
    /// empty unless IsCreators holds.
    /// </summary>
    public void TakeStrangersAway() => Send([.. CubesOfStrangers.Select(static c => c with { Value = [] })]);

    /// <summary>
    /// Compares whole bytes, so a cube of the right kind but turned another way does not count.
    /// With 3 of 4 saved cubes standing the result is 0.75; extra cubes do not lower it, and an
    /// empty or unreadable text gives 0.
    /// </summary>
    internal float StandingShare(string land) => CubeText.Read(land) is { Count: > 0 } cubes ? cubes.Count(c => Cubes[c.Number] == c.Value[0]) / (float)cubes.Count : 0f;

    /// <summary>Gives a function that writes the present land. It can run on any thread while players go on building.</summary>
    public Func<string> Copy()
    {
        // The array is filled now, on the caller's thread; the returned function reads only the
        // array and not the changing grid.
        DocumentEntry[] cubes = [.. Land];
        return () => CubeText.Write(cubes);
    }

    protected override string Write() => CubeText.Write(Land);

    /// <summary>
    /// Unreadable text returns false before anything is touched. Null empties the grid but keeps
    /// the cubes of later versions.
    /// </summary>
    protected override bool Begin(string? text)
    {
        if ((text is null ? [] : CubeText.Read(text)) is not { } cubes)
        {
            return false;
        }

        // Must come first, as the lines below read Value[0] of each entry left.
        cubes.RemoveAll(static c => c.IsGone);
        _cubesOfLaterVersions = text is null ? _cubesOfLaterVersions : [.. cubes.Where(static c => CubeGrid.IsOfLaterVersion(c.Number, c.Value[0]))];
        _ownCubes.Clear();
        // Copied to an array, because Change alters the grid during the loop.
        foreach (var (number, _) in Cubes.All.ToArray())
        {
            Change(number, 0);
        }

        cubes.ForEach(c => Change(c.Number, c.Value[0]));
        return true;
    }

    protected override void Receive(IReadOnlyList<DocumentEntry> news)
    {
        foreach (var entry in news)
        {
            // If somebody else replaces or removes a cube of this player, its number leaves the
            // set too.
            _ = entry.Maker == Client?.Me?.Account && !entry.IsGone ? _ownCubes.Add(entry.Number) : _ownCubes.Remove(entry.Number);
            Change(entry.Number, entry.IsGone ? (byte)0 : entry.Value[0]);
        }

        // Makes the next frame look for people whom the new cubes have enclosed, without waiting
        // out the pause.
        _secondsToStuckCheck = 0f;
    }

    protected override void KeepBackup()
    {
        if (Cubes.Count > 0)
        {
            Write(KeptLands.Keep(KeptLands.BeforeOthers, Copy()));
        }
    }

    protected override void KeepVisit()
    {
        // Taken into an array at once, so that later changes to the grid do not reach the saved
        // visit.
        DocumentEntry[] built = [.. Visitor == 0 ? Land : Entries.Where(c => _ownCubes.Contains(c.Number))];
        if (built.Length > 0)
        {
            Write(KeptLands.Keep(KeptLands.LastVisit, () => CubeText.Write(built)));
        }
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        // _circle starts as null, so the check also runs when the first circle appears, not just
        // when it is replaced.
        if (_circle != Acquaintances.Instance.Circle)
        {
            _circle = Acquaintances.Instance.Circle;
            TakeAwayCubesOfBlocked();
        }

        long began = Stopwatch.GetTimestamp();
        while (_changedBlocks.Count > 0 && Stopwatch.GetElapsedTime(began).TotalMilliseconds < MostDrawingMillisecondsPerFrame)
        {
            var block = _changedBlocks.First();
            _changedBlocks.Remove(block);
            Show(block);
        }

        _secondsToStuckCheck -= seconds;
        if (_secondsToStuckCheck <= 0f)
        {
            _secondsToStuckCheck = StuckCheckSeconds;
            FreeStuckPeople();
        }
    }

    /// <summary>
    /// For cubes that go in without news from the room, so _ownCubes must be updated here as
    /// Receive does it there.
    /// </summary>
    private void Put(long number, byte cube)
    {
        _ = cube > 0 ? _ownCubes.Add(number) : _ownCubes.Remove(number);
        Change(number, cube);
    }

    private void TakeAwayCubesOfBlocked()
    {
        if (IsCreators && Client!.Document(Kind).All.Where(static c => Acquaintances.Instance.IsBlocked(c.Maker)).ToArray() is { Length: > 0 } theirs)
        {
            Client!.Edit(Kind, theirs.Select(static c => c with { Value = [] }));
        }
    }

    private void FreeStuckPeople()
    {
        foreach (CharacterBody body in World.Live<CharacterBody>())
        {
            // Half a metre is added so that feet on top of a cube count to the free place above:
            // feet at 1.0 give 1.5 and place 1, while feet at 0.4 give 0.9 and place 0, inside the
            // cube.
            var at = body.Transform.Position - Corner + new Vector3(0f, 0.5f, 0f);
            var (x, y, z) = ((int)MathF.Floor(at.X), (int)MathF.Floor(at.Y), (int)MathF.Floor(at.Z));
            // A body whose NetView says that it is moved elsewhere is left alone; one without a
            // NetView is freed here.
            if (Cubes[x, y, z] > 0 && body.Object.Get<NetView>() is not { IsMovedHere: false })
            {
                // Two free places above are enough to stand in. Otherwise the body goes on top of
                // the highest cube of the column: from y = 2 with cubes at 2, 3 and 7 it lands at
                // 8. Last always finds one, since the cube at y itself is set.
                bool hasRoom = Cubes[x, y + 1, z] == 0 && Cubes[x, y + 2, z] == 0;
                int top = hasRoom ? y + 1 : Enumerable.Range(y, CubeGrid.HeightCubes - y).Last(i => Cubes[x, i, z] > 0) + 1;
                body.Transform.Position = Corner + new Vector3(x + 0.5f, top, z + 0.5f);
            }
        }
    }

    /// <summary>
    /// This class changes Cubes only through here, which keeps Version and the marked blocks in
    /// step with the grid.
    /// </summary>
    private void Change(long number, byte cube)
    {
        if (!Cubes.Set(number, cube))
        {
            return;
        }

        Version++;
        var (x, y, z) = CubeGrid.PlaceOf((int)number);

        // A cube at the rim of a block hides and shades cubes in the next block.
        for (int i = 0; i < 27; i++)
        {
            // Reads i as three digits in base 3, each less 1, for the cube and its 26 neighbours:
            // 0 gives (-1, -1, -1), 13 the cube itself, 26 (+1, +1, +1).
            var (a, b, c) = (x + (i % 3) - 1, y + (i / 3 % 3) - 1, z + (i / 9) - 1);
            if (CubeGrid.IsInside(a, b, c))
            {
                _changedBlocks.Add((a / CubeBlock.SideCubes, b / CubeBlock.SideCubes, c / CubeBlock.SideCubes));
            }
        }
    }

    private void Show((int X, int Y, int Z) which)
    {
        if (_blocks.Remove(which, out var old))
        {
            old.Destroy();
        }

        var block = new CubeBlock(Cubes, which.X * CubeBlock.SideCubes, which.Y * CubeBlock.SideCubes, which.Z * CubeBlock.SideCubes);
        // No mesh means nothing to show; the old object is already gone, and no entry is left
        // behind.
        if (block.Draw() is not { } mesh)
        {
            return;
        }

        var it = _blocks[which] = World.Create(string.Create(CultureInfo.InvariantCulture, $"Cubes {which.X} {which.Y} {which.Z}"));
        it.Transform.SetParent(Transform, keepWorld: false);
        // Every block gets the same position, since its mesh and boxes are laid out from the
        // grid's corner and not from the block's own.
        it.Transform.Position = Corner;
        it.Add<MeshRenderer>(r => (r.Mesh, r.Material) = (mesh, CubeFace.Material));
        foreach (var (center, size) in block.CollisionBoxes())
        {
            it.Add<BoxCollider>(b => (b.Center, b.Size) = (center, size));
        }
    }
}
