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
    private const double Lasts = 20;

    private double _ends;

    public bool IsOn => World.Time.Now < _ends || World.First<GameField>()?.Round?.Player is not null || World.Interface.Screen<BuildScreen>() is not null;

    protected override void OnStart() => Object.Get<Life>()!.Guards.Add(
        hit => IsOn && IsOfOthers(hit.By) && Object.Get<ArenaPlayer>() is not { IsIn: true } ? default : hit);

    internal void Begin() => _ends = World.Time.Now + Lasts;

    private static bool IsOfOthers(SceneObject? who) => who?.Get<Avatar>() is not null || who?.Get<Monster>() is { IsDecidedHere: false };
}
