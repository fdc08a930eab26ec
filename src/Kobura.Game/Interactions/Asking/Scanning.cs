/*
 * Opens the scan view for another player, from a menu row or through Scan directly. Scan first
 * checks the host's rules, then the hands, then a pause of 5.5 seconds. A second menu row toggles
 * IsQuick, which only stores the choice here.
 */
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Social;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

[PartOf(Home.OwnAvatar)]
public sealed class Scanning : AvatarPart
{
    private const float PauseSeconds = 5.5f;

    /// <summary>Whether the key "Use" scans players instead of listing actions.</summary>
    public bool IsQuick { get; private set; }

    public string Prompt => IsPauseRunning(nameof(Scan)) ? "Wait a moment" : "Scan";

    public void Scan(SceneObject who)
    {
        // The pause is tried last, so a refusal for the room's rules or a held tool doesn't use it
        // up.
        if (World.Get<HouseRules>().ForbiddenByHost.HasFlag(Customs.Pairs))
        {
            Tell("This room doesn't allow it");
        }
        else if (Object.Get<ToolBelt>()?.InHand is not null)
        {
            Tell("Put your tool away first");
        }
        else if (StartPause(PauseSeconds))
        {
            ScanPlayerManager.Open(World, ScanPlayerManager.PlayerOf(who));
        }
    }

    [MenuRows("PLAYER", Order = -1)]
    private IReadOnlyList<ActionRow> Rows(SceneObject who) => [new("Scan", () => Scan(who), "glasses")];

    [MenuRows("EXAMINE", "V2", Order = 1)]
    private IReadOnlyList<ActionRow> Quick() =>
    [
        new("Scan players", () =>
        {
            IsQuick = !IsQuick;
            // The icon is chosen when the rows are built, so the open list would still show the
            // old state.
            ActionMenu.Instance.CloseList();
        }, IsQuick ? "check" : "glasses"),
    ];
}
