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
    private readonly Draft<KeptPose> _walk = new("walk-now/now");
    private object? _told;

    /// <summary>Keeps the present way; null for the usual one.</summary>
    public void Keep(KeptPose? walk) => _walk.Value = walk;

    protected override void OnFrame(float seconds)
    {
        object here = World.Room?.Room ?? (object)this;
        if (here != _told && _walk.Value is { IsWhole: true } walk && World.Do(ShowWalk.Of(walk)))
        {
            _told = here;
        }
    }
}
