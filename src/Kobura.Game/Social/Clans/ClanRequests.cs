using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage;

namespace Kobura.Game.Social.Clans;

internal static class ClanRequests
{
    [Listed]
    private static readonly LetterAnswer InInbox = new(ClanRules.JoinRequestLetter, static (inbox, letter) =>
        [new Button("", () => ClanManager.Open(inbox), Roles.Quiet, "flag") { Name = $"clan for {letter.From?.Name}", Tip = "Your clan", Padding = 8f, Width = 44f }]);
}
