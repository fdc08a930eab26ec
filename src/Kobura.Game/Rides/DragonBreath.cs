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
/// The fire of a large dragon: a flame before its mouth for some seconds. Players in it hop for a while. Each player's own game
/// decides whether the flame meets its avatar.
/// </summary>
public sealed class DragonBreath : Component
{
    private const float Burns = 3.5f, Hops = 25f;

    private const float Reach = 3.4f, Wide = 1.3f;

    private float _left;

    internal static void Nibble(Avatar victim, Avatar by)
    {
        var screen = victim.World.Interface;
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
            Onlookers.Read(victim, "was nibbled by a dragon");
        }
    }

    internal void Blow()
    {
        _left = Burns;
        var head = Object.Get<Skeleton>()!["Head"]!;
        for (int i = 0; i < 3; i++)
        {
            var fire = ResourceContainer.Instance.Make("AISplatterItem", i == 1 ? "getBigFire" : "getFire", parent: head);
            if (fire is not null)
            {
                fire.Transform.LocalPosition = new Vector3(0f, 0.05f, 0.9f + (i * 0.75f));
                fire.Add<Passing>(static p => p.Seconds = Burns);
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
        if (Avatar.Own(World) is { } own && own.Object.Get<Rider>()?.Carrier?.Object != Object && !Prank.IsForbidden(Object.Get<Dragon>()?.Driver))
        {
            var way = own.Transform.Position + (Vector3.UnitY * 0.7f) - head;
            float ahead = Vector3.Dot(way, Transform.Forward);
            if (ahead is > 0.3f and < Reach && (way - (Transform.Forward * ahead)).Length() < Wide)
            {
                _left = 0f;
                own.Object.Get<HotFeet>()?.Begin(Hops, Object.Get<Dragon>()?.Host?.Name ?? "");
            }
        }
    }
}
