/*
 * Adds a small panel to the map's HUD with the story's day, the reputation and the experience.
 * OnStart builds it and subscribes Refresh to QuestManager's Changed event, which StoryDays also
 * raises when the day is set. OnDestroy takes the subscription back.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Story;

/// <summary>Shows the story's day below the clock, with the player's reputation and experience.</summary>
[PartOf(Home.Map)]
public sealed class Standing : Component
{
    private readonly Label _day = new() { Name = "story-day", Bold = true, Wrap = false };
    private readonly Label _reputation = new() { Name = "reputation", Verbatim = true, Wrap = false, Bold = true, Tip = "Reputation: what people think of you" };
    private readonly Label _experience = new() { Name = "experience", Wrap = false, Tip = "Experience from quests and photos" };

    protected override void OnStart()
    {
        // Without a played tale of many places, or without a map HUD, there is neither a panel nor
        // a subscription.
        if (Tale.Played is not { HasManyPlaces: true } || World.Interface.Screen<MapHud>() is not { } hud)
        {
            return;
        }

        // The row and the click handler share this array: a click hides or shows these three,
        // while the day stays visible.
        Widget[] details = [new Icon("heart", 18f), _reputation, _experience];
        hud.BelowCorner.Children.Add(new Panel
        {
            Name = "standing",
            Role = Roles.Hud,
            Clicked = () => Array.ForEach(details, static d => d.Visible = !d.Visible),
            Padding = new Edges(14f, 0f),
            Children =
            {
                new Row
                {
                    Gap = 8f,
                    Across = Align.Center,
                    MinHeight = 36f,
                    Children = { _day, details },
                },
            },
        });
        QuestManager.Instance.Changed += Refresh;
        // Fills the labels at once; otherwise they would stay empty until the next change.
        Refresh();
    }

    protected override void OnDestroy()
    {
        // Asks first whether the manager still exists, as it may be gone before this component.
        if (QuestManager.Exists)
        {
            QuestManager.Instance.Changed -= Refresh;
        }
    }

    private void Refresh()
    {
        string day = StoryDays.Instance.Day;
        // The range holds one character, so "MONDAY" becomes "Mo".
        _day.Text = day[0] + day[1..2].ToLowerInvariant();
        _day.Tip = StoryDays.Instance.IsNight ? "After School at night" : "Before school";
        _reputation.Text = $"{ReputationBar.Instance.Reputation}";
        _experience.Tip = SaveGame.ExperienceExplanation;
        _experience.Text = $"{SaveGame.Instance.newJSON.jsonMiyaneKoburaStats.miyanesExp} Exp.";
    }
}
