/*
 * Adds a guard to its avatar's Life that turns hits by avatars, or by monsters controlled
 * elsewhere, into default while a timer, a party round or the open build screen lasts.
 */
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Combat;
using Kobura.Game.Island;
using Kobura.Game.Minigames;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

/// <summary>Protects a player from other players' attacks: for a while after an attack, in party games, and while building.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Respite : AvatarPart
{
    private const double ProtectionSeconds = 20;

    private double _endsAt;

    public bool IsOn => World.Time.Now < _endsAt || World.First<GameField>()?.OwnRound?.Player is not null || World.Interface.Screen<BuildScreen>() is not null;

    /// <summary>
    /// Being in the arena lifts the protection, and a hit without a source passes too.
    /// </summary>
    protected override void OnStart() => Object.Get<Life>()!.Guards.Add(
        hit => IsOn && IsOfOthers(hit.By) && Object.Get<ArenaPlayer>() is not { IsIn: true } ? default : hit);

    /// <summary>
    /// Beginning again restarts the 20 seconds instead of adding to them.
    /// </summary>
    internal void Begin() => _endsAt = World.Time.Now + ProtectionSeconds;

    private static bool IsOfOthers(SceneObject? who) => who?.Get<Avatar>() is not null || who?.Get<Monster>() is { IsControlledHere: false };
}
