/*
 * Closes the dialog once a choice has taken effect, be it a started game or a hint that leads to
 * the paint arena.
 */
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Player;
using Kobura.Game.Story;

namespace Kobura.Game.Minigames;

/// <summary>Starts a party game for everybody in the room, and lets the player choose which games to join.</summary>
[Screen("party-games")]
public sealed partial class GameChooser : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    protected override string? OpenedBy => "Games";

    private void ShowArena()
    {
        if (World.First<ArenaField>() is { } arena)
        {
            // Stays true once set, so leaving the arena doesn't revive the hint. A missing avatar
            // or ArenaPlayer also counts as having been there.
            bool hasBeenThere = false;
            QuestManager.Instance.Visit(
                new QuestHint("Go through its gate", "") { Title = "Paint arena", Icon = "paint", TargetObject = arena.Object },
                () => !arena.IsDestroyed && !(hasBeenThere |= Avatar.Own(World)?.Object.Get<ArenaPlayer>() is not { IsIn: false }));
            Close();
        }
    }

    private void Start(PartyGame game)
    {
        // A refused start leaves the dialog open for another choice; without a field the result is
        // null, which closes it.
        if (World.First<GameField>()?.Start(game) != false)
        {
            Close();
        }
    }
}
