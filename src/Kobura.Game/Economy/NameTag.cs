/*
 * Holds what stands at a player's name and writes it as marked-up text, with one form for dark
 * backgrounds and one for light ones. The colours pass through NameInks first, so that they stay
 * readable on either. Own and OwnColors work on the player's own saved data.
 */
using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Economy;

/// <param name="Sign">Icon of the sign; empty for none.</param>
public sealed record NameTag(string Name, string Clan, string Sign, NameColors Colors)
{
    /// <summary>
    /// Built anew at each read, so it follows changes of the name, sign or colours.
    /// </summary>
    public static NameTag Own => new(AllStaticMemberVariable.MP_PLAYERS_USER_NAME, AllStaticMemberVariable.MP_CLASS.MP_CLAN_ABBREVIATION, Runes.SelectedSignIcon, OwnColors);

    /// <summary>A change has to be sent to the server, too, before other players see it.</summary>
    public static NameColors OwnColors
    {
        get => new(Config.RUNE_COLOR_HEX, Config.CLAN_COLOR_HEX, Config.USER_COLOR_HEX);
        set => (Config.RUNE_COLOR_HEX, Config.CLAN_COLOR_HEX, Config.USER_COLOR_HEX) = (value.Sign, value.Clan, value.Name);
    }

    public int Stars { get; init; }

    public string Text => (Sign.Length > 0 ? $"<color={OnDark.Sign}><icon={Sign}></color> " : "") + WithoutSign;

    public string TextOnLight
    {
        get
        {
            var inks = NameInks.Of(Colors);
            // A null ink adds no colour mark, so that part takes the colour of the surrounding
            // text.
            return (Sign.Length > 0 ? In(inks.Sign, $"<icon={Sign}>") + " " : "") + (Clan.Length > 0 ? In(inks.Clan, $"[{Clan}]") + " " : "") + In(inks.Name, Name);
        }
    }

    public string WithoutSign => (Clan.Length > 0 ? $"<color={OnDark.Clan}>[{Clan}]</color> " : "") + $"<color={OnDark.Name}>{Name}</color>";

    /// <summary>
    /// Stars stand on both sides of the sign, with the odd one on the left: 5 stars give 3 before
    /// it and 2 after. Without a sign there are no stars either.
    /// </summary>
    public string Crown => Sign.Length > 0 ? $"<color={OnDark.Sign}>{Row((Stars + 1) / 2)}<icon={Sign}>{Row(Stars / 2)}</color>" : "";

    /// <summary>
    /// Worked out once from the constructor's Colors. A copy by "with" takes it over as it is,
    /// which suits a change of Name or Stars.
    /// </summary>
    private NameColors OnDark { get; } = NameInks.OnDark(Colors);

    private static JSONConfig Config => SaveGame.Instance.newJSON.jsonConfig;

    private static string In(Color? color, string text) => color is null ? text : $"<color={color}>{text}</color>";

    private static string Row(int stars) => string.Concat(Enumerable.Repeat("<icon=star>", stars));
}
