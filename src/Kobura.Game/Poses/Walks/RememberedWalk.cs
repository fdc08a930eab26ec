using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

/// <summary>Remembers the player's own walk for the next map, and sends it to each room.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class RememberedWalk : AvatarPart
{
    private readonly Draft<KeptPose> _walk = new("walk-now/now");
    private object? _toldRoom;

    /// <summary>Saves the present walk; null for the usual one.</summary>
    public void Keep(KeptPose? walk) => _walk.Value = walk;

    protected override void OnFrame(float seconds)
    {
        object here = World.Room?.Room ?? (object)this;
        if (here != _toldRoom && _walk.Value is { IsWhole: true } walk && World.Do(ShowWalk.Of(walk)))
        {
            _toldRoom = here;
        }
    }
}
