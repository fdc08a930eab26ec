using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage;

namespace Kobura.Game.Social.Clans;

/// <summary>Adds a button to letters about players who want to join the clan. It opens the clan's page, where the president answers.</summary>
internal static class ClanRequests
{
    [Listed]
    private static readonly LetterAnswer InInbox = new(ClanRules.JoinRequestLetter, static (inbox, letter) =>
        [new Button("", () => ClanManager.Open(inbox), Roles.Quiet, "flag") { Name = $"clan for {letter.From?.Name}", Tip = "Your clan", Padding = 8f, Width = 44f }]);
}
