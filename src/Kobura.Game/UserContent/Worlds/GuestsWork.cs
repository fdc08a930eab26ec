using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent.Worlds;

/// <summary>
/// What a guest builds stands only in the host's room. Who is put out there, loses the room, or goes after most of it was taken away has it among
/// their own worlds and lands, as it was when they had the most.
/// </summary>
[PartOf(Home.Room)]
public sealed class GuestsWork : Component
{
    /// <summary>So many things or cubes are more than a try.</summary>
    private const int MuchOfThings = 10, MuchOfCubes = 100;

    /// <summary>To write down a whole land takes a moment: so many new cubes are worth it.</summary>
    private const int More = 25;

    private const float LookEvery = 2f;

    private RoomsClient _client = null!;
    private PlacedThing[] _things = [];
    private Func<string>? _land;
    private int _cubes, _thingsLeft, _cubesLeft;
    private float _untilLook;

    protected override void OnWake()
    {
        _client = World.First<RoomWorld>()!.Client;
        _client.Exited += Leave;
    }

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook > 0f || _client is not { Room: { } room, Me.Account: var me } || room.Creator == me)
        {
            return;
        }

        _untilLook = LookEvery;
        if (World.First<BuildingGround>() is { } ground)
        {
            PlacedThing[] own = [.. ground.Things.Where(t => t.Maker == me)];
            (_things, _thingsLeft) = (own.Length >= _things.Length ? own : _things, own.Length);
        }

        _cubesLeft = _client.Document(DocumentKind.Cubes).CountOf(me);
        if (_cubesLeft >= Math.Max(MuchOfCubes, _cubes + More) && World.First<CubeGround>() is { } land)
        {
            (_cubes, _land) = (_cubesLeft, land.Copy());
        }
    }

    protected override void OnDestroy()
    {
        _client.Exited -= Leave;
        Leave(RoomExit.Left);
    }

    private void Leave(RoomExit why)
    {
        bool isUnwilling = why is RoomExit.PutOut or RoomExit.Lost;
        if (_things.Length >= MuchOfThings && (isUnwilling || _thingsLeft < _things.Length / 2))
        {
            KeepThings();
        }

        if (_land is not null && RoomVisit.Exists && (isUnwilling || _cubesLeft < _cubes / 2))
        {
            LandKeeper.KeepUnderName(RoomVisit.Instance, _land(), News, static _ => { });
        }

        (_things, _land) = ([], null);
    }

    private void KeepThings()
    {
        string name = DateTime.Now.ToString("yyyy-MM-dd HH.mm.ss", CultureInfo.InvariantCulture);
        try
        {
            new SaveSlots<WorldRecord>(WorldsMenu.Folder).Save(name, BuiltWorld.Of(World, _things));
            World.Interface.Notice(News(name));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            World.Log.Error("What a guest has built could not be kept", e);
        }
    }

    private static string News(string name) => $"What you have built there is kept as \"{name}\"";
}
