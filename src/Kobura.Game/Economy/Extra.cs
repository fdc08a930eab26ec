/*
 * Lists the special unlocks, each with its server number, its texts and an action that makes it
 * usable in the running game. ExtraMenu sends Item to the server to buy one and runs Take once the
 * reply has come.
 */
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Economy;

/// <summary>One of the special unlocks, which cost unlock points.</summary>
/// <param name="Number">Number on the server.</param>
public sealed record Extra(int Number, string Icon, string Title, string Text, Action Take)
{
    /// <summary>
    /// Number goes to the server, so it must stay with its unlock. The first has an empty Take,
    /// because the name is chosen and sent separately.
    /// </summary>
    public static IReadOnlyList<Extra> All { get; } =
    [
        new(1, "letter", "A name of one letter", "Choose it below", static () => { }),
        new(2, "magic", "Scepter 13", "In the maps: All pages, Energy and scepters", static () => SaveGame.Instance.newJSON.jsonConfig.SCEPTER_13 = true),
        new(3, "magic", "Scepter 14", "In the maps: All pages, Energy and scepters", static () => SaveGame.Instance.newJSON.jsonConfig.SCEPTER_14 = true),
        new(4, "wave", "Mermaid's tail", "Swim through the school: Looks", static () => AllStaticMemberVariable.DRAGONS.mermaid = true) { IsFreeOutsideQZ = true },
        new(5, "smile", "Stickers", "Show them above your head: Poses, Feelings", static () => AllStaticMemberVariable.DRAGONS.stickers = true),
        new(6, "note", "Long status", "Up to 120 letters for others to read: Friends, Privacy", static () => AllStaticMemberVariable.DRAGONS.longStatus = true),
    ];

    public bool IsFreeOutsideQZ { get; init; }

    /// <summary>
    /// Written without regard to the player's culture, as the server reads it.
    /// </summary>
    public string Item => Number.ToString(System.Globalization.CultureInfo.InvariantCulture);
}
