using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

/// <summary>The player goes on in their own way in the next map, and each room sees it.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class RememberedWalk : AvatarPart
{
    private const string Now = "now";

    private readonly SaveSlots<KeptPose> _kept = new("walk-now");
    private KeptPose? _walk;
    private object? _told;

    /// <summary>Keeps the present way; null for the usual one.</summary>
    public void Keep(KeptPose? walk)
    {
        _walk = walk;
        try
        {
            if (walk is null)
            {
                _kept.Delete(Now);
            }
            else
            {
                _kept.Keep(Now, walk);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            World.Log.Error("The way to walk could not be written", e);
        }
    }

    protected override void OnStart() => _walk = _kept.Load(Now) is { IsWhole: true } walk ? walk : null;

    protected override void OnFrame(float seconds)
    {
        object here = World.Room?.Room ?? (object)this;
        if (_walk is not null && here != _told && World.Do(ShowWalk.Of(_walk)))
        {
            _told = here;
        }
    }
}
