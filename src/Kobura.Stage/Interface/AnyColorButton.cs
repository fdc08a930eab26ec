/*
 * Opens a popup with a colour picker and, above it, the offered colours if there are any. The
 * picker's changes go to QueueReport, which keeps just the newest colour and starts the routine
 * Report if none runs. Report passes colours to the callback with a pause after each, so dragging
 * in the picker doesn't flood it.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed class AnyColorButton : Button
{
    private const float ReportIntervalSeconds = 0.15f;

    private readonly Func<Color> _getPresent;
    private readonly Action<Color> _chosen;
    private Color? _wanted;
    private bool _isReporting;

    public AnyColorButton(Func<Color> present, Action<Color> chosen)
    {
        (_getPresent, _chosen, Clicked) = (present, chosen, Open);
        (Role, Tip, Padding) = (Roles.Quiet, "Any colour", 8f);
        Children.Add(new Icon("paint", 22f));
    }

    public IReadOnlyList<Color> OfferedColors { get; init; } = [];

    private void Open()
    {
        var picker = new ColorPicker { Name = "picker", Changed = QueueReport };
        picker.SetSilently(_getPresent());
        var usual = new WrapRow { Gap = 4f, Visible = OfferedColors.Count > 0, Children = { OfferedColors.Select(c => new ColorButton(c, () => picker.Value = c)) } };
        Interface?.OpenPopup(new Panel { Padding = 12f, Width = 240f, Children = { new Column { Gap = 10f, Children = { usual, picker } } } }, this);
    }

    private void QueueReport(Color color)
    {
        _wanted = color;
        // A running routine finds the new colour by itself; a second one would break the pace.
        if (!_isReporting)
        {
            _isReporting = true;
            Interface!.World.Routines.Start(Report());
        }
    }

    private IEnumerable<Wait> Report()
    {
        // If red is passed on and then green and blue arrive during the pause, green is
        // overwritten and blue goes out next.
        while (_wanted is { } color)
        {
            // Cleared before the callback and the pause, so a colour that arrives during either
            // gets a round of its own.
            _wanted = null;
            _chosen(color);
            yield return Wait.RealSeconds(ReportIntervalSeconds);
        }

        _isReporting = false;
    }
}
