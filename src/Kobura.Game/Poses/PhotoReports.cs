using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Poses;

/// <summary>Lets players report a photo of somebody else: where they see it, and from the messages the one that they saw last.</summary>
internal static class PhotoReports
{
    private static string _last = "";

    [Listed]
    private static readonly MessageReport InMessages = new("Report the photo you saw last", static () => _last.Length > 0, static (screen, pressed) => Ask(screen, _last, pressed));

    /// <param name="id">The photo's number on the server.</param>
    public static void Saw(string id) => _last = id;

    public static void Ask(Screen screen, string id, Widget pressed) => screen.Interface.Ask(
        "Report it?", "Tell the moderators if it hurts somebody or breaks the rules.", "Report",
        () => screen.Send("reportCreation", pressed, _ => screen.Interface.Notice("Thank you. The moderators will look at it.", Roles.Success), [new("kind", "photo"), new("id", id)]),
        "Cancel");
}
