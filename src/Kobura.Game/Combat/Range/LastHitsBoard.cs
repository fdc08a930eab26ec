using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Combat;

[PartOf(Home.Map)]
[Screen("last-hits")]
public sealed partial class LastHitsBoard : Screen
{
    private RangeLog? _log;
    private int _shown = -1;

    public override ScreenKind Kind => ScreenKind.Hud;

    protected override void OnStart() => _log = World.First<RangeLog>();

    protected override void OnFrame(float seconds)
    {
        _panel.Visible = _log is not null && Avatar.Own(World)?.Object.Get<AimSkills>() is { LastHits.IsOn: true } && Interface.Screen<MapHud>() is { IsWhole: true };
        if (!_panel.Visible || _log!.Count == _shown)
        {
            return;
        }

        _shown = _log.Count;
        _average.Text = $"~{_log.Average.ToString(CultureInfo.CurrentCulture)} m";
        for (int i = 0; i < _rows.Length; i++)
        {
            var (name, distance) = _log.Last[i];
            _rows[i].Name.Text = name is null ? "" : TargetNames.Of(name);
            _rows[i].Distance.Text = name is null or "missed" ? "" : $"{RangeLog.Round(distance).ToString(CultureInfo.CurrentCulture)} m";
            _rows[i].Name.Role = _shown > 0 && i == (_shown - 1) % RangeLog.Kept ? Roles.Badge : Roles.Text;
        }
    }
}
