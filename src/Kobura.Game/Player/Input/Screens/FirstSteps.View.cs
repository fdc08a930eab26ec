/*
 * Builds the rows of the first lessons and names their keys for the device in use. Build makes the
 * layout once; NameKeys runs again from OnFrame when the player changes between gamepad, keys and
 * mouse. Keys, texts, ticks and rows are parallel arrays, indexed by a lesson's position in
 * Lessons and not by its place on the screen.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

public sealed partial class FirstSteps
{
    private const float LeastKeySize = 28f;

    private static readonly string[] LookKeys = ["TurnLeft", "TurnRight"];

    private readonly Widget[] _keys = [.. Lessons.Select(static _ => new Row { Gap = 4f, Across = Align.Center })];
    private readonly Label[] _texts = [.. Lessons.Select(static l => new Label(l.Text) { Bold = true, Wrap = false, Color = Color.White, OutlineColor = MotionTextColors.DarkOutline })];
    private readonly Icon[] _ticks = [.. Lessons.Select(static _ => new Icon("check", 20f) { Color = Color.White, Opacity = 0f })];

    private readonly Row[] _rows = [.. Lessons.Select(static _ => new Row { Gap = 10f, Across = Align.Center, MinHeight = LeastKeySize })];

    protected override Widget Build()
    {
        var rows = new Column { Name = "first-steps", Anchor = Anchor.BottomLeft, Margin = 28f, Gap = 8f };
        for (int i = 0; i < Lessons.Length; i++)
        {
            _rows[i].Children.Add([_keys[i], _texts[i], _ticks[i]]);
        }

        // Only here does the order of the screen come in; the loop above goes by the order of
        // Lessons.
        rows.Children.Add(Sequence.Select(i => _rows[i]));
        // Must come before ShowNext, which hides rows without key badges and would find them all
        // empty.
        NameKeys();
        ShowNext();
        return new Widget { Children = { rows } };
    }

    private void Tick(int lesson)
    {
        (_ticks[lesson].Opacity, _texts[lesson].Opacity, _keys[lesson].Opacity) = (1f, 0.55f, 0.55f);
    }

    private void NameKeys()
    {
        (_showsPad, _showsLookKeys) = (World.Input.UsesGamepad, NamesLookKeys);
        // The mouse text needs a player without a gamepad who has already used the mouse. Until
        // then the badges name the two turning keys.
        _texts[Looking].Text = _showsPad || _showsLookKeys ? Lessons[Looking].Text : "Hold it and move the mouse to look around";
        for (int i = 0; i < Lessons.Length; i++)
        {
            // Clears first, since a change of device calls this again and the old badges would
            // remain beside the new ones.
            _keys[i].Children.Clear();
            _keys[i].Children.Add(_showsPad && i is Walking or Looking
                ? [new Badge(i == Walking ? "Left stick" : "Right stick") { MinWidth = LeastKeySize, MinHeight = LeastKeySize }]
                : (i == Looking && _showsLookKeys ? LookKeys : Lessons[i].Actions).SelectMany(a => Controls.KeyBadges(World.Input, a)));
        }
    }
}
