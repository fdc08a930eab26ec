/*
 * Lays out the archive: tabs at the left, and at the right a title, a count and a scrolling list.
 * Build makes a tab for each photo area and three more for the other collections, then opens the
 * first area. Show replaces the title, count and rows of the page, while the frame around them
 * stays.
 */
using Kobura.Engine;
using Kobura.Game.Story.Photos;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Story;

public sealed partial class FilesAndMore
{
    private readonly Column _tabs = new() { Name = "tabs", Gap = 0f };
    private readonly Label _title = new("", Roles.Heading) { Name = "archive-title", Grow = 1f };
    private readonly Badge _count = new("") { Name = "archive-count" };
    private readonly ScrollView _page = new() { Name = "archive-page", Grow = 1f };

    protected override Widget Build()
    {
        foreach (var area in PhotoArea.All)
        {
            AddTab(area.Title, "camera", () => OnClick_ShowPhotosFrom(area));
        }

        AddTab("Discoveries", "search", OnClick_ShowItems);
        AddTab("Identity cards", "person", ShowCards);
        AddTab("News", "bell", ShowNews);
        // Called directly and not through the tab, so the tab's click sound isn't played on
        // opening. It has to be the first area, because AddTab marks the first tab as selected.
        OnClick_ShowPhotosFrom(PhotoArea.All[0]);
        var page = new Column { Grow = 1f, Gap = 12f, Children = { new Row { Gap = 12f, Children = { _title, _count } }, _page } };
        return new Frame("Archive", Close, "folder")
        {
            Width = 900f,
            Height = 680f,
            Body = { Children = { new Row { Gap = 24f, Across = Align.Stretch, Children = { new ScrollView { Width = 250f, Children = { _tabs } }, page } } } },
        };
    }

    private void AddTab(string text, string icon, Action clicked)
    {
        // Created without an action, because the handler compares the other tabs with this one.
        var tab = new Button(text, null, Roles.Quiet, icon) { Name = text, TextAlign = Align.Start, MinHeight = 0f, Padding = new Edges(14f, 5f) };
        tab.Clicked = () =>
        {
            AudioManagerArchive.Instance.playAudioLightHighPitch();
            foreach (var other in _tabs.Children.OfType<Button>())
            {
                // Selects the clicked tab and clears the rest in one pass, so just one stays
                // marked.
                other.Selected = other == tab;
            }

            clicked();
        };
        // Read before the tab is added: the count is 0 only for the first tab.
        tab.Selected = _tabs.Children.Count == 0;
        _tabs.Children.Add(tab);
    }

    private void Show(string title, int found, int all, IEnumerable<Widget> rows)
    {
        (_title.Text, _count.Text) = (title, $"{found} / {all}");
        _page.Children.Clear();
        _page.Children.Add(new Column { Gap = 6f, Children = { rows } });
        // The scroll view is reused, so without this a new page could open at the old position.
        _page.ScrollToTop();
    }

    /// <param name="icon">Empty for what the player hasn't found yet.</param>
    private static Row Entry(string icon, int number, string text, string place) => new()
    {
        Gap = 10f,
        Across = Align.Center,
        MinHeight = 28f,
        Opacity = icon.Length > 0 ? 1f : 0.55f,
        Children =
        {
            new Label($"{number}", Roles.Caption) { Verbatim = true, Width = 30f, Wrap = false },
            new Icon(icon.Length > 0 ? icon : "question", 18f),
            new Label(text) { Bold = icon.Length > 0, Grow = 1f },
            place.Length > 0 ? new Label(place, Roles.Caption) { Wrap = false } : null,
        },
    };
}
