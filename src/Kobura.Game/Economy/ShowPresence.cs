using System.Text.RegularExpressions;
using Kobura.Game.Foundation;
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Economy;

/// <summary>A player has come or shows something new; everybody asks the server what. The colours are "#RRGGBB".</summary>
[Deed("show presence", Stays = true)]
public sealed partial record ShowPresence(string SignColor, string ClanColor, string NameColor) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (IsColor(SignColor) && IsColor(ClanColor) && IsColor(NameColor))
        {
            by.Avatar?.Object.Get<Presence>()?.Ask(by.IsMe ? AllStaticMemberVariable.MP_PLAYERS_USER_NAME : by.Player?.Name ?? "", SignColor, ClanColor, NameColor);
        }
    }

    private static bool IsColor(string text) => Color().IsMatch(text);

    [GeneratedRegex("^#[0-9A-Fa-f]{6}\\z")]
    private static partial Regex Color();
}
