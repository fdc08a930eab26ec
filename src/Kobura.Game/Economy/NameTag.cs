using Kobura.Game.Accounts;
using Kobura.Game.Foundation;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Economy;

/// <summary>How a player's name is written above the avatar and in chats: with sign, clan and three colours.</summary>
/// <param name="Name">The player's.</param>
/// <param name="Clan">The clan's short name, or an empty text.</param>
/// <param name="Sign">Icon of the sign, or an empty text.</param>
/// <param name="SignColor">As "#RRGGBB", and so are the others.</param>
public sealed record NameTag(string Name, string Clan, string Sign, string SignColor, string ClanColor, string NameColor)
{
    /// <summary>The tag of who plays here.</summary>
    public static NameTag Own
    {
        get
        {
            var config = SaveGame.Instance.newJSON.jsonConfig;
            return new NameTag(
                AllStaticMemberVariable.MP_PLAYERS_USER_NAME, AllStaticMemberVariable.MP_CLASS.MP_CLAN_ABBREVIATION, Runes.Sign,
                config.RUNE_COLOR_HEX, config.CLAN_COLOR_HEX, config.USER_COLOR_HEX);
        }
    }

    /// <summary>How many stars the sign has.</summary>
    public int Stars { get; init; }

    /// <summary>For a label with rich text.</summary>
    public string Text => (Sign.Length > 0 ? $"<color={SignColor}><icon={Sign}></color> " : "") + WithoutSign;

    /// <summary>The same in the colour of the text around it, for light grounds.</summary>
    public string PlainText => (Sign.Length > 0 ? $"<icon={Sign}> " : "") + (Clan.Length > 0 ? $"[{Clan}] " : "") + Name;

    /// <summary>The same for where the sign has a line of its own.</summary>
    public string WithoutSign => (Clan.Length > 0 ? $"<color={ClanColor}>[{Clan}]</color> " : "") + $"<color={NameColor}>{Name}</color>";

    /// <summary>The sign amid its stars; empty without one.</summary>
    public string Crown => Sign.Length > 0 ? $"<color={SignColor}>{Row((Stars + 1) / 2)}<icon={Sign}>{Row(Stars / 2)}</color>" : "";

    private static string Row(int stars) => string.Concat(Enumerable.Repeat("<icon=star>", stars));
}
