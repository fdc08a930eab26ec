/*
 * Builds the menu page on which a player picks a day of the story and starts it before school or
 * at night. Content reads the current day into _chosen and fills _days. Clicking a day changes
 * _chosen and rebuilds the list through ShowDays, which puts the start buttons beneath the new
 * choice. Begin and the start buttons pass _chosen on to StoryDays, which also says why a day is
 * closed.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Story;

[Screen("story-days")]
public sealed class WeekDays : SideMenu
{
    /// <summary>
    /// Needs an entry for each day in StoryDays.All: DayButton looks days up by key without a
    /// fallback, so a missing one throws while the list is being built.
    /// </summary>
    private static readonly Dictionary<string, (string Icon, string Text)> Texts = new()
    {
        ["MONDAY"] = ("school", "Pack your bag, find your desk"),
        ["TUESDAY"] = ("star", "Biscuits, earrings and a pale dot in the sky"),
        ["WEDNESDAY"] = ("notes", "Somebody has written a song"),
        ["THURSDAY"] = ("umbrella", "Whatever is left to do"),
        ["FRIDAY"] = ("camera", "Good light for photos"),
        ["SATURDAY"] = ("heart", "School is open, and nobody has to go"),
        ["SUNDAY"] = ("sun", "Very quiet corridors"),
    };

    public static readonly MenuDoor Entrance = new("story-days", "Story", "book");

    [Listed(Order = 44)]
    private static readonly PauseRow PauseMenuButton = new(static pause =>
        new Button("Another day", () => Open(pause.World, Entrance), icon: Entrance.Icon) { Name = "another-day", Visible = Tale.Played is { HasManyPlaces: true } });

    private readonly Column _days = new() { Gap = 8f };
    private string _chosen = "";

    protected override string Title => "Which day?";

    protected override string Icon => "book";

    protected override Widget Content()
    {
        // Outside of maps the progress isn't loaded yet.
        QuestManager.Instance.loadQuestsFromSaveGameFile();
        // Has to be set before ShowDays, which compares each day with it to mark the choice and
        // place the start buttons.
        _chosen = StoryDays.Instance.Day;
        ShowDays();
        return new ScrollView { Grow = 1f, Children = { _days } };
    }

    public void Begin() => StoryDays.Instance.Begin(_chosen, isNight: false);

    /// <summary>
    /// The chosen day yields two widgets, its button and the start row, and the other days one. If
    /// _chosen matches no day, there are no start buttons.
    /// </summary>
    private void ShowDays() => _days.Children.Set(StoryDays.All.SelectMany<string, Widget>(d => d == _chosen ? [DayButton(d), StartButtons()] : [DayButton(d)]));

    private Row StartButtons() => new() { Gap = 10f, Children = { Start("Before school", "sun", false), Start("At night", "moon", true) } };

    private Button DayButton(string day)
    {
        // An empty reason means the day is open. Otherwise the button is disabled, shows a lock
        // and has the reason as its caption.
        string closed = StoryDays.Instance.ClosedReason(day);
        var (icon, text) = Texts[day];
        return new Button
        {
            Name = day,
            Role = Roles.Item,
            Padding = new Edges(16f, 10f),
            Enabled = closed.Length == 0,
            Selected = day == _chosen,
            Clicked = () =>
            {
                // Comes before the rebuild, because the new buttons take Selected from it.
                _chosen = day;
                ShowDays();
            },
            Children =
            {
                new Row
                {
                    Gap = 14f,
                    Across = Align.Center,
                    Children =
                    {
                        new Icon(closed.Length == 0 ? icon : "lock", 28f),
                        new Column
                        {
                            Gap = 0f,
                            Grow = 1f,
                            Children =
                            {
                                new Label(day[0] + day[1..].ToLowerInvariant(), Roles.Heading),
                                new Label(closed.Length == 0 ? text : closed, Roles.Caption),
                            },
                        },
                    },
                },
            },
        };
    }

    /// <summary>
    /// _chosen is read when the button is clicked, not when it is made.
    /// </summary>
    private Button Start(string text, string icon, bool isNight) => new(text, () => StoryDays.Instance.Begin(_chosen, isNight), isNight ? Roles.Button : Roles.Primary, icon)
    {
        Name = isNight ? "begin-night" : "begin-morning", Grow = 1f,
    };
}
