using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Protocol.Building;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent.Worlds;

/// <summary>
/// Somebody else's world that the player has loaded is gone when they leave. Who builds on in it for an hour has read over that: as soon as it is more than a
/// try, all of it is among their own worlds, and follows what they build.
/// </summary>
[PartOf(Home.Map)]
public sealed class LentWorld : Component
{
    /// <summary>So many new things are more than a try.</summary>
    private const int Much = 10;

    /// <summary>Seconds of work that a power cut can cost.</summary>
    private const float LookEvery = 2f;

    /// <summary>Looks in which all comes that belongs to the world: others may tell it piece by piece.</summary>
    private const int Arriving = 3;

    private PlacedThings? _things;
    private HashSet<string> _lent = [];
    private string _name = "";
    private int _looks, _version;
    private float _untilLook;
    private Task _writing = Task.CompletedTask;

    /// <summary>Whether what stands here is among the player's worlds, and follows what they build.</summary>
    public bool IsKept => _name.Length > 0;

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook > 0f || !_writing.IsCompleted)
        {
            return;
        }

        _untilLook = LookEvery;
        var ground = World.First<BuildingGround>() is { IsForeign: true } foreign ? foreign : null;
        if (_things != ground?.Things)
        {
            (_things, _name, _looks) = (ground?.Things, "", 0);
        }

        if (ground is null || ground.Version == _version)
        {
            _looks++;
        }
        else if (_looks++ < Arriving)
        {
            (_lent, _version) = ([.. ground.Things.Select(static t => t.Id)], ground.Version);
        }
        else if (IsKept || ground.Things.Count(t => !_lent.Contains(t.Id)) >= Much)
        {
            _version = ground.Version;
            Keep();
        }
    }

    protected override void OnDestroy() => _writing.Wait();

    private void Keep()
    {
        if (!IsKept)
        {
            _name = new SaveSlots<WorldRecord>(WorldsMenu.Folder).FreeName();
            World.Interface.Notice($"What you build here is kept as \"{_name}\"");
        }

        var (name, record) = (_name, BuiltWorld.Of(World)!);
        _writing = Task.Run(() => new SaveSlots<WorldRecord>(WorldsMenu.Folder).Keep(name, record));
    }
}
