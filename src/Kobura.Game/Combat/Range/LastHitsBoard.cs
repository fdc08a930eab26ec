/*
 * Shows the RangeLog's recent shots and their average distance on the HUD. Each frame decides
 * whether the panel is visible, and the texts are rewritten only when it is and ShotCount has
 * changed.
 */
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
    /// <summary>
    /// No real count is -1, so the first visible frame fills the rows even before any shot.
    /// </summary>
    private int _shownCount = -1;

    public override ScreenKind Kind => ScreenKind.Hud;

    protected override void OnStart() => _log = World.First<RangeLog>();

    protected override void OnFrame(float seconds)
    {
        _panel.Visible = _log is not null && Avatar.Own(World)?.Object.Get<AimSkills>() is { LastHits.IsOn: true } && Interface.Screen<MapHud>() is { IsWhole: true };
        if (!_panel.Visible || _log!.ShotCount == _shownCount)
        {
            return;
        }

        _shownCount = _log.ShotCount;
        _average.Text = $"~{_log.AverageMetres.ToString(CultureInfo.CurrentCulture)} m";
        for (int i = 0; i < _rows.Length; i++)
        {
            var (name, distance) = _log.Last[i];
            _rows[i].Name.Text = name is null ? "" : TargetNames.Of(name);
            _rows[i].Distance.Text = name is null or "missed" ? "" : $"{RangeLog.Round(distance).ToString(CultureInfo.CurrentCulture)} m";
            // Rows follow the log's slots, not age, so the badge marks the newest: after 13 shots
            // it is row (13 - 1) % 10 = 2.
            _rows[i].Name.Role = _shownCount > 0 && i == (_shownCount - 1) % RangeLog.KeptShots ? Roles.Badge : Roles.Text;
        }
    }
}
