using Kobura.Engine;

namespace Kobura.Game.Minigames;

/// <summary>Starts a party game for everybody in the room, and says in which ones the player joins.</summary>
[Screen("party-games")]
public sealed partial class GameChooser : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    protected override string? OpenedBy => "Games";

    private void Start(PartyGame game)
    {
        if (World.First<GameField>()?.Start(game) != false)
        {
            Close();
        }
    }
}
