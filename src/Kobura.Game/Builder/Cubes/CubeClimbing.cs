using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Builder;

/// <summary>Raises the avatar's jump near cubes, so that it reaches the top of one.</summary>
[PartOf(Home.Avatar)]
public sealed class CubeClimbing : AvatarPart
{
    /// <summary>
    /// Factor for the height of jumps near cubes. A usual jump reaches 0.65 m. A cube is a metre high, and the avatar must be above it for long
    /// enough to get there.
    /// </summary>
    public const float Higher = 2.4f;

    protected override void OnStart()
    {
        if (World.First<CubeGround>() is not null && Object.Get<Jumping>() is { } jumping)
        {
            jumping.Higher = Higher;
        }
    }
}
