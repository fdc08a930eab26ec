/*
 * Gives the settings pages their building blocks: each Add method appends one row to the column,
 * in the order of the calls. A derived page passes the start value and an action for changes; the
 * row keeps no link to the setting itself. Switches and choices click before they report a change,
 * while sliders stay silent.
 */
using Kobura.Engine;

namespace Kobura.Game.Interface;

/// <summary>The settings of one kind, below each other. Each control is found by its name.</summary>
public abstract class SettingsPage : Column
{
    protected SettingsPage() => Gap = 6f;

    /// <summary>
    /// A heading keeps 18 above it to part the groups, except when it is the first child.
    /// </summary>
    protected void AddHeading(string text) =>
        Children.Add(new Label(text, Roles.Heading) { Margin = new Edges(0f, Children.Count > 0 ? 18f : 0f, 0f, 0f) });

    protected void AddSwitch(string name, bool on, Action<bool> changed, string caption = "") =>
        Children.Add(new SettingRow(name, new Toggle("", on, value =>
        {
            AudioManagerArchive.Instance.playAudioClick();
            changed(value);
        })
        { Name = name }, caption));

    protected void AddSlider(string name, (float Least, float Most, float Step) range, float value, Func<float, string> say, Action<float> changed)
    {
        // Made before the slider because the slider's action writes into it. The fixed width keeps
        // the slider in place when the text grows, as from "9" to "10".
        var said = new Label(say(value), Roles.Caption) { Width = 48f, TextAlign = Align.End, Wrap = false };
        var slider = new Slider(range.Least, range.Most, value, v =>
        {
            said.Text = say(v);
            changed(v);
        })
        { Name = name, Step = range.Step, Width = 150f };
        Children.Add(new SettingRow(name, new Row { Gap = 6f, Children = { slider, said } }));
    }

    protected void AddChoice(string name, IReadOnlyList<string> options, int index, Action<int> changed, string caption = "") =>
        Children.Add(new SettingRow(name, new DropDown(options, index, value =>
        {
            AudioManagerArchive.Instance.playAudioClick();
            changed(value);
        })
        { Name = name, Width = 180f }, caption));

    /// <summary>
    /// Takes a part of one: 0.456 gives "46 %". A half goes to the even number, so 0.125 gives "12
    /// %".
    /// </summary>
    protected static string Percent(float part) => $"{MathF.Round(part * 100f)} %";
}
