using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed class AnyColorButton : Button
{
    /// <summary>Painting with a colour can take a while, so quick changes are skipped.</summary>
    private const float Pause = 0.15f;

    private readonly Func<Color> _present;
    private readonly Action<Color> _chosen;
    private Color? _wanted;
    private bool _isTelling;

    /// <param name="present">Returns the colour that the picker shows first.</param>
    /// <param name="chosen">Called with the colours that the player tries.</param>
    public AnyColorButton(Func<Color> present, Action<Color> chosen)
    {
        (_present, _chosen, Clicked) = (present, chosen, Open);
        (Role, Tip, Padding) = (Roles.Quiet, "Any colour", 8f);
        Children.Add(new Icon("paint", 22f));
    }

    public IReadOnlyList<Color> Usual { get; init; } = [];

    private void Open()
    {
        var picker = new ColorPicker { Name = "picker", Changed = Want };
        picker.SetSilently(_present());
        var usual = new WrapRow { Gap = 4f, Visible = Usual.Count > 0, Children = { Usual.Select(c => new ColorButton(c, () => picker.Value = c)) } };
        Interface?.OpenPopup(new Panel { Padding = 12f, Width = 240f, Children = { new Column { Gap = 10f, Children = { usual, picker } } } }, this);
    }

    private void Want(Color color)
    {
        _wanted = color;
        if (!_isTelling)
        {
            _isTelling = true;
            Interface!.World.Routines.Start(Tell());
        }
    }

    private IEnumerable<Wait> Tell()
    {
        while (_wanted is { } color)
        {
            _wanted = null;
            _chosen(color);
            yield return Wait.RealSeconds(Pause);
        }

        _isTelling = false;
    }
}
