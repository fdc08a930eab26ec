using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Builder;

/// <summary>Where cubes stand, a jump reaches onto one.</summary>
[PartOf(Home.Avatar)]
public sealed class CubeClimbing : AvatarPart
{
    /// <summary>A usual jump reaches 0.65 m, a cube is a metre high, and one has to be over it long enough to get there.</summary>
    public const float Higher = 2.4f;

    protected override void OnStart()
    {
        if (World.First<CubeGround>() is not null && Object.Get<Jumping>() is { } jumping)
        {
            jumping.Higher = Higher;
        }
    }
}
