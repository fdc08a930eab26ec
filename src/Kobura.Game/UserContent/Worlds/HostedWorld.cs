using System.Globalization;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places;
using Kobura.Game.Places.Maps;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent.Worlds;

/// <summary>
/// Loads the world of a room. The host's game downloads it by its number, and the room keeps it for latecomers. Guests don't download it, since the
/// world may be private.
/// </summary>
[PartOf(Home.Room)]
public sealed class HostedWorld : Component
{
    private RoomsClient _client = null!;
    private Task<byte[]?>? _download;
    private bool _isDone;

    // Guests can enter a new room before its host has downloaded the world. A bench that they build doesn't prevent the download.
    private bool IsAlreadyBuilt => _client.Document(DocumentKind.Things) is var built
        && (_client is { HasOpenedRoom: true, Me: { } me } ? built.CountOf(me.Account) : built.Count) > 0;

    protected override void OnWake() => _client = World.Room!;

    protected override void OnStart()
    {
        if (_client.Room is { } room && RoomPlan.Of(room.Properties).WorldNumber > 0)
        {
            World.First<WorldLook>()?.NoteWeather();
            Object.Add<VisitHour>(static v => v.Hour = SchoolClock.Instance.Hour);
        }

        if (World.First<BuildingGround>() is { MayLoad: false } ground)
        {
            ground.HidesCreatorsThings = SaveGame.Instance.newJSON.jsonConfig.building.refusesWorlds;
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (_isDone || _client is not { Room: { } room, State: ConnectionState.Connected, IsHost: true })
        {
            return;
        }

        long number = RoomPlan.Of(room.Properties).WorldNumber;
        if (number <= 0 || World.First<BuildingGround>() is not { } ground || IsAlreadyBuilt)
        {
            _isDone = number <= 0 || IsAlreadyBuilt;
            return;
        }

        _download ??= CreationLibrary.Fetch(BuiltWorld.CreationKind, number.ToString(CultureInfo.InvariantCulture));
        if (_download.IsCompleted)
        {
            _isDone = true;
            if (!(_download is { IsCompletedSuccessfully: true, Result: { } file } && WorldRecord.Read(Encoding.UTF8.GetString(file)) is { } record
                && BuiltWorld.Show(ground.World, record, keeps: false, number: number)))
            {
                World.Interface.Notice("The world could not be loaded", Roles.Failure);
            }
        }
    }
}
