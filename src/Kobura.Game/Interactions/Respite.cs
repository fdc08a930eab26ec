using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Combat;
using Kobura.Game.Island;
using Kobura.Game.Minigames;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

/// <summary>Protects a player from others for a while after an attack, so that they can get away.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Respite : AvatarPart
{
    /// <summary>Seconds for which the protection lasts.</summary>
    private const double Lasts = 20;

    private double _ends;

    /// <summary>Whether the player is protected. This is also so in party games, and while the player builds or shapes something.</summary>
    public bool IsOn => World.Time.Now < _ends || World.First<GameField>()?.Round?.Player is not null || World.Interface.Screen<BuildScreen>() is not null;

    /// <summary>Also blocks other players' hits, except in the paint arena.</summary>
    protected override void OnStart() => Object.Get<Life>()!.Guards.Add(
        hit => IsOn && IsOfOthers(hit.By) && Object.Get<ArenaPlayer>() is not { IsIn: true } ? default : hit);

    internal void Begin() => _ends = World.Time.Now + Lasts;

    /// <summary>Whether a hit comes from another player's game: from an avatar, or from a monster that another game controls.</summary>
    private static bool IsOfOthers(SceneObject? who) => who?.Get<Avatar>() is not null || who?.Get<Monster>() is { IsDecidedHere: false };
}
