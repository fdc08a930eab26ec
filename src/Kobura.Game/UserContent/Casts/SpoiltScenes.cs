using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Poses;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent.Casts;

/// <summary>
/// In a room others can end a scene that took the player long to arrange: they send all students home, take some of them along, or put the player out. Then it
/// is among the player's arranged scenes as it was before.
/// </summary>
[PartOf(Home.Room)]
public sealed class SpoiltScenes : Component
{
    private const float LookEvery = 2f;

    private RoomsClient _client = null!;
    private CastRecord? _scene;
    private PhotoModel[] _girls = [];
    private bool _isSpoilt;
    private float _untilLook;

    protected override void OnWake()
    {
        _client = World.First<RoomWorld>()!.Client;
        _client.Exited += Leave;
    }

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook > 0f)
        {
            return;
        }

        _untilLook = LookEvery;
        int had = _girls.Length;
        _girls = [.. _girls.Where(static g => g.IsLetGo || (!g.IsDestroyed && g.IsOn))];
        _isSpoilt |= _girls.Length < had;
        PhotoModel[] girls = [.. World.All<PhotoModel>().Where(static m => m.IsOn)];
        bool isUnkept = World.Get<Casts>().IsUnkept;
        if (!isUnkept || (_isSpoilt && girls.Except(_girls).Any()))
        {
            // Whoever asks more girls to pose arranges another scene.
            End();
        }

        // Who takes them along one by one leaves ever smaller scenes.
        if (isUnkept && !_isSpoilt)
        {
            (_scene, _girls) = (World.Get<Casts>().Now(), girls);
        }
    }

    protected override void OnDestroy()
    {
        _client.Exited -= Leave;
        End();
    }

    private void Leave(RoomExit why)
    {
        _isSpoilt |= why is RoomExit.PutOut or RoomExit.Lost;
        End();
    }

    private void End()
    {
        if (_isSpoilt && _scene is { } scene)
        {
            Keep(World, scene);
        }

        (_scene, _girls, _isSpoilt) = (null, [], false);
    }

    /// <summary>Puts it among the player's arranged scenes, and tells its name.</summary>
    internal static void Keep(World world, CastRecord scene)
    {
        var casts = new SaveSlots<CastRecord>(CastsMenu.Folder);
        string name = casts.FreeName();
        casts.Keep(name, scene);
        world.Interface.Notice($"The scene that you had arranged is kept as \"{name}\"");
    }
}
