using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Builder;

[PartOf(Home.Avatar)]
public sealed class CubeClimbing : AvatarPart
{
    // The avatar must stay above a cube for long enough to get onto it.
    public const float JumpHeightFactor = 2.4f;

    protected override void OnStart()
    {
        if (World.First<CubeGround>() is not null && Object.Get<Jumping>() is { } jumping)
        {
            jumping.HeightFactor = JumpHeightFactor;
        }
    }
}
