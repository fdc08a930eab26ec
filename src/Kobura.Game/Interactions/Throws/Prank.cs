using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Social;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

/// <summary>
/// Something with which players hit others. The hit player's own game decides about the effect. Players nearby read who was hit if the prank's
/// static field is marked with [Listed].
/// </summary>
/// <param name="Strength">Points of life that it takes.</param>
/// <param name="Push">Speed in metres per second that it gives to the people it hits.</param>
/// <param name="Felt">Text for the hit player, after the thrower's name.</param>
/// <param name="Told">Text for other players, after the hit player's name.</param>
public sealed record Prank(string Key, Immune Against, int Strength, float Push, string Felt, string Told)
{
    /// <summary>0 for the usual time.</summary>
    public float KnockOutSeconds { get; init; }

    internal static IEnumerable<(SceneObject It, Vector3 Middle)> Targets(World world) =>
        world.Live<ThirdPersonCharacter>().Select(static c => (c.Object, c.Transform.Position + (c.Transform.Up * 0.8f)))
            .Concat(world.Live<CharacterBody>().Where(static b => IsCreature(b.Object))
                .Select(static b => (b.Object, b.Transform.Position + (b.Transform.Up * ((CharacterBody)b).Height / 2f))));

    internal static bool CanHit(SceneObject it) => it.Get<ThirdPersonCharacter>() is not null || IsCreature(it);

    private static bool IsCreature(SceneObject it) => it.Get<ThirdPersonCharacter>() is null && it.Get<CharacterBody>() is not null && it.Get<Life>() is { IsOut: false };

    /// <summary>Gives true if the caller may add further effects, such as lifting the target.</summary>
    internal bool Apply(SceneObject whom, SceneObject? by, Vector3 way)
    {
        if (whom.Get<Avatar>() is not { } avatar)
        {
            // Take gives false for students whom another game controls. A hit by this player counts even so: the effects that the caller adds make
            // this game take control.
            return Life.Of(whom)!.Take(new Hit(Strength, by) { Push = Shove(way), Tickles = true }) || by?.Get<Avatar>() is { IsOwn: true };
        }

        if (!avatar.IsOwn || IsForbidden(by))
        {
            return false;
        }

        if (!avatar.Object.Get<Life>()!.Take(new Hit(Strength, by) { Against = Against, Push = Shove(way), RestSeconds = KnockOutSeconds }))
        {
            if (avatar.Object.Get<Protection>()?.KeepsOff(Against) == true)
            {
                whom.World.Do(new BeSpared(IsNew: false));
            }

            return false;
        }

        if (Doors.All<Prank>().Contains(this))
        {
            whom.World.Do(new BeHit(Key, by?.Get<Avatar>()?.PlayerNumber ?? 0));
        }

        return true;
    }

    internal static bool IsForbidden(SceneObject? by) => by?.Get<Avatar>() is { IsOwn: false }
        && by.World.Get<HouseRules>().ForbiddenByHost.HasFlag(Customs.Pairs) && !ArenaPlayer.AreBothIn(Avatar.Own(by.World)?.Object, by);

    private Vector3 Shove(Vector3 way)
    {
        var flat = way with { Y = 0f };
        return Push > 0f && flat.LengthSquared() > 1e-6f ? (Vector3.Normalize(flat) * Push) + (Vector3.UnitY * Push * 0.35f) : Vector3.Zero;
    }
}
