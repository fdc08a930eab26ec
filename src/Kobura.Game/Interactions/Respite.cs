using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Combat;
using Kobura.Game.Island;
using Kobura.Game.Minigames;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

/// <summary>Time to get away. After fire or a spell a player is safe from the next one for a while.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Respite : AvatarPart
{
    private const double Lasts = 20;

    private double _ends;

    /// <summary>It holds in party games, too, and while the player builds or shapes something.</summary>
    public bool IsOn => World.Time.Now < _ends || World.First<GameField>()?.Round?.Player is not null || World.Interface.Screen<BuildScreen>() is not null;

    /// <summary>It also keeps off what other players do, unless all have come to fight.</summary>
    protected override void OnStart() => Object.Get<Life>()!.Guards.Add(
        hit => IsOn && IsOfOthers(hit.By) && Object.Get<ArenaPlayer>() is not { IsIn: true } ? default : hit);

    internal void Begin() => _ends = World.Time.Now + Lasts;

    /// <summary>Another player's game may have its monsters strike without a pause.</summary>
    private static bool IsOfOthers(SceneObject? who) => who?.Get<Avatar>() is not null || who?.Get<Monster>() is { IsDecidedHere: false };
}
