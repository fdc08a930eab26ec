/*
 * Lists what the player has collected in the story, with a count of found and total for each list.
 * Each handler builds its entries from the save or from fixed tables and passes them to Show, so
 * the lists are worked out anew on each click.
 */
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Places.Story;
using Kobura.Game.Story.Photos;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Story;

/// <summary>The archive of the story: the player's photos, discoveries and identity cards, and what is missing.</summary>
[Screen("archive")]
public sealed partial class FilesAndMore : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    public void OnClick_ShowPhotosFrom(PhotoArea area)
    {
        var spots = area.Spots.ToArray();
        // Numbers follow the order of the area's spots, so a photo keeps its number whether it is
        // taken or missing.
        Show(area.Title, spots.Count(static s => s.IsTaken), spots.Length, spots.Select(static (s, i) => s.IsTaken
            ? Entry("camera", i + 1, s.Caption, "")
            : Entry("", i + 1, "Missing photo", Whereabouts(s))));
    }

    /// <summary>
    /// Names the nearest named place if the scene has a plan with such places, otherwise just the
    /// scene. A spot without its own position takes that of the plan's spot with the same object
    /// name.
    /// </summary>
    private static string Whereabouts(PhotoSpot spot)
    {
        var plan = PlacePlans.Scenes.Contains(spot.Scene) ? PlacePlans.Of(spot.Scene) : null;
        return plan is { NamedPlaceCount: > 0 }
            ? $"Near \"{PlaceNames.ReadableName(plan.NearestPlace(spot.At ?? plan.Spots.FirstOrDefault(p => p.Name == spot.ObjectName).At))}\""
            : AllStaticMemberVariable.gimmeNiceNameForScene(spot.Scene);
    }

    public void OnClick_ShowItems()
    {
        Show("Discovered / Explored Items", Discovery.All.Count(static d => d.IsFound), Discovery.All.Count, Discovery.All.Select(static d => d.IsFound
            ? Entry("check", d.Number, d.Title, d.Place)
            : Entry("", d.Number, "Not found yet", d.Place)));
    }

    private void ShowCards()
    {
        // Names that SchoolPeople can't find are dropped, because IdentityCard.Show would do
        // nothing for them.
        string[] cards = SaveGame.Instance.newJSON.jsonStoryMode.storymodeScannedIdentityCards.Where(static c => Npc.SchoolPeople.Find(c) is not null).ToArray();
        Show(
            "Identity cards", cards.Length, cards.Length,
            cards.Select(static c => new Button(IdentityCard.KnownName(c), () => IdentityCard.Show(c), Roles.Item, "person") { TextAlign = Align.Start }));
    }

    private void ShowNews()
    {
        // A negative quest count is shown as 0.
        int done = Math.Max(0, SaveGame.Instance.getStorymodeAccomplishedQuests());
        string[] notices = [.. (BuiltIn.ReadText("texts/info-notes.txt") ?? "").Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)];
        // A line "# Maps" becomes the heading "Maps", and "- New map" becomes the plain text "New
        // map".
        Show(
            "News", done, QuestManager.Instance.Quests.Count,
            notices.Select(static n => n.StartsWith("# ", StringComparison.Ordinal) ? new Label(n[2..], Roles.Heading) : new Label(n.TrimStart('-', ' '))));
    }
}
