/*
 * Adds a difficulty card and a button to the players' worlds to the journey part of the start
 * menu, in editions with small figures. The card's plus and minus buttons move the slider, Choose
 * writes the slider's value to Islands, and Show then fills the labels from there. Islands thus
 * holds the value, and the card keeps no copy of its own.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.SmallAvatars;

internal sealed class DifficultyChoice : Panel
{
    [Listed]
    private static readonly JourneyPart Part = new(static menu => EditionHas.SmallFigures ? new DifficultyChoice(menu.World.Get<Islands>()) : null);

    /// <summary>
    /// First throws on the click if no entry has this screen name, so the door to the lobby must
    /// stay among MoreMenuEntries.
    /// </summary>
    [Listed(Order = 1)]
    private static readonly JourneyPart Worlds = new(static menu => EditionHas.SmallFigures
        ? new Button("A world by players", () => SideMenu.Open(
            menu.World, MenuDoor.MoreMenuEntries.First(static d => d.Screen == "worlds-lobby"), menu), Roles.Item, "globe")
        {
            Name = "players-worlds",
        }
        : null);

    private readonly Islands _islands;
    private readonly Label _value = new("", Roles.Heading) { Name = "difficulty", Wrap = false }, _best = new("", Roles.Caption) { Wrap = false };
    private readonly Slider _slider;

    private DifficultyChoice(Islands islands)
    {
        _islands = islands;
        // HighestDifficulty itself is not selectable: the range runs from 0 to one below it, here
        // and in Step.
        _slider = new Slider(0f, Islands.HighestDifficulty - 1, islands.Difficulty, value => Choose((int)value)) { Name = "difficulty-slider", Step = 1f, Grow = 1f };
        (Role, Padding) = (Roles.Card, new Edges(14f, 10f));
        Children.Add(new Column
        {
            Gap = 6f,
            Children =
            {
                new Row { Gap = 10f, Children = { _value, new Widget { Grow = 1f }, _best } },
                new Row { Gap = 8f, Across = Align.Center, Children = { Step("minus", "Easier", -1), _slider, Step("plus", "Harder", 1) } },
            },
        });
        Show();
    }

    /// <summary>
    /// Counts from the stored difficulty, and the clamp makes a click at either end harmless:
    /// Easier at 0 gives -1, which becomes 0 again.
    /// </summary>
    private Button Step(string icon, string tip, int by) => new("", () =>
    {
        AudioManagerArchive.Instance.playAudioClickVW();
        _slider.Value = Math.Clamp(_islands.Difficulty + by, 0, Islands.HighestDifficulty - 1);
    }, Roles.Button, icon)
    {
        Name = tip.ToLowerInvariant(), Tip = tip, Padding = 6f,
    };

    private void Choose(int difficulty)
    {
        _islands.Difficulty = difficulty;
        Show();
    }

    private void Show()
    {
        _value.Text = $"Monster difficulty: {_islands.Difficulty}";
        // Stays empty without a user or while the best value is 0.
        _best.Text = AllStaticMemberVariable.basicUser is { vw_highest_difficulty_map_2: > 0 and var best } ? $"Best: {best.ToString(CultureInfo.CurrentCulture)}" : "";
    }
}
