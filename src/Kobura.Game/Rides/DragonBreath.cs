/*
 * Holds what a large dragon does to players with its mouth. Blow makes the visible fire and starts
 * the countdown _left; OnFrame then tests this game's own player against the flame until the time
 * is up or it hits. Nibble is separate from that: it applies a bite to a given victim and words
 * the notice by who is watching.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Interactions;
using Kobura.Game.Player;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

/// <summary>
/// The fire of a large dragon: a flame before its mouth for some seconds, which can make players hop. Each player's own game decides whether the
/// flame meets its avatar.
/// </summary>
public sealed class DragonBreath : Component
{
    private const float FlameSeconds = 3.5f, HopSeconds = 25f;

    private const float FlameMetres = 3.4f, FlameRadiusMetres = 1.3f;

    // Seconds during which the flame can still hit this game's player.
    private float _left;

    internal static void Nibble(Avatar victim, Avatar by)
    {
        var screen = victim.World.Interface;
        // Protection ends the bite before sound and hit; only the victim's own game shows why.
        if (victim.Object.Get<Protection>()?.ScaresDragons == true)
        {
            if (victim.IsOwn)
            {
                screen.Notice("The dragon has respect for your scepter");
            }

            return;
        }

        AudioManagerArchive.Instance.playOuchRandom(victim.Transform.Position);
        Life.Of(victim.Object)?.Take(new Hit(1, by.Object) { Tickles = true });
        if (victim.IsOwn)
        {
            screen.Notice($"The dragon of \"{by.Name}\" has nibbled at you");
        }
        else if (by.IsOwn)
        {
            screen.Notice($"Your dragon has nibbled at \"{victim.Name}\"");
        }
        else
        {
            Onlookers.Tell(victim, "was nibbled by a dragon");
        }
    }

    internal void Blow()
    {
        _left = FlameSeconds;
        var head = Object.Get<Skeleton>()!["Head"]!;
        // The flames sit 0.9, 1.65 and 2.4 m before the head, the big one in the middle.
        for (int i = 0; i < 3; i++)
        {
            var fire = ResourceContainer.Instance.Make("AISplatterItem", i == 1 ? "getBigFire" : "getFire", parent: head);
            if (fire is not null)
            {
                fire.Transform.LocalPosition = new Vector3(0f, 0.05f, 0.9f + (i * 0.75f));
                fire.Add<Passing>(static p => p.LifeSeconds = FlameSeconds);
            }
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (_left <= 0f)
        {
            return;
        }

        _left -= seconds;
        var head = Object.Get<Skeleton>()!["Head"]!.Position;
        // Someone carried by this dragon can't be hit by its flame.
        if (Avatar.Own(World) is { } own && own.Object.Get<Rider>()?.Carrier?.Object != Object && !Prank.IsForbidden(Object.Get<Dragon>()?.Driver))
        {
            // Aims 0.7 m above the avatar's position.
            var way = own.Transform.Position + (Vector3.UnitY * 0.7f) - head;
            float ahead = Vector3.Dot(way, Transform.Forward);
            // The flame counts as a cylinder along Forward. A player 2 m ahead and 1 m aside is
            // hit, since 1 < 1.3; at 1.5 m aside the flame misses.
            if (ahead is > 0.3f and < FlameMetres && (way - (Transform.Forward * ahead)).Length() < FlameRadiusMetres)
            {
                // Ends the test, so one blow starts the hopping once at most.
                _left = 0f;
                own.Object.Get<HotFeet>()?.Begin(HopSeconds, Object.Get<Dragon>()?.Host?.Name ?? "");
            }
        }
    }
}
