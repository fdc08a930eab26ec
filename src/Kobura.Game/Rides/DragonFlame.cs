/*
 * Makes a little dragon sneeze a short flame with a squeak, and makes this game's own player hop
 * if near enough. Unlike a lasting flame, it tests for a hit just once, at the moment of the
 * sneeze.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Player;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

/// <summary>The flame of a little dragon. Large ones have a <see cref="DragonBreath"/>.</summary>
public sealed class DragonFlame : Component
{
    private const float HitMetres = 1.7f;

    private const float FlameSeconds = 1.2f;

    public void Sneeze()
    {
        // Without a head bone the flame starts at the dragon's own position.
        var head = Object.Get<Skeleton>()?["Head"]?.Position ?? Transform.Position;
        var fire = ResourceContainer.Instance.Make("AISplatterItem", "getFire", head + (Transform.Forward * 0.2f));
        fire?.Add<Passing>(static p => p.LifeSeconds = FlameSeconds);
        AudioManagerArchive.Instance.PlayAt("animal_squeak", head);
        // Anywhere in the front half circle counts, up to 1.7 m from the dragon.
        if (Avatar.Own(World) is { } own && (own.Transform.Position - Transform.Position) is var way && way.Length() < HitMetres && Vector3.Dot(way, Transform.Forward) > 0f)
        {
            own.Object.Get<HotFeet>()?.Begin();
        }
    }
}
