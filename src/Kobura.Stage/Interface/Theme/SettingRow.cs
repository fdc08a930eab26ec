/*
 * Lays out one setting: its name over an optional caption, growing to push the given control to
 * the end of the row.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed class SettingRow : Row
{
    public SettingRow(string name, Widget control, string caption = "")
    {
        Gap = 16f;
        MinHeight = 48f;
        Children.Add(new Column
        {
            Gap = 0f,
            Grow = 1f,
            Children = { new Label(name), caption.Length > 0 ? new Label(caption, Roles.Caption) : null },
        });
        Children.Add(control);
    }
}
