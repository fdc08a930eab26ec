using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>A row of the settings, with a name at the left and a control at the right.</summary>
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
