using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Player;

namespace Kobura.Game.Combat;

/// <summary>Shows who plays along in the paint arena: what life they have left, and how many others they have beaten.</summary>
[PartOf(Home.Map)]
[Screen("arena-board")]
public sealed partial class ArenaBoard : Screen
{
    private const float LookEvery = 0.25f;

    private float _untilLook;
    private bool _plays;

    public override ScreenKind Kind => ScreenKind.Hud;

    protected override void OnFrame(float seconds)
    {
        bool plays = Avatar.Own(World)?.Object.Get<ArenaPlayer>() is { IsIn: true };
        if (plays && !_plays)
        {
            WebApi.Ask(this, "getPvPStats", [], reply => (_record.Text, _record.Visible) = (reply.IsOk ? reply[1] : "", reply.IsOk));
        }

        _plays = plays;
        _panel.Visible = plays && Interface.Screen<MapHud>() is { IsWhole: true };
        _untilLook -= seconds;
        if (!_panel.Visible || _untilLook > 0f)
        {
            return;
        }

        _untilLook = LookEvery;
        ArenaPlayer[] all = [.. World.Live<ArenaPlayer>().Cast<ArenaPlayer>().Where(static p => p.IsIn).OrderByDescending(static p => p.Wins).Take(_rows.Length)];
        for (int i = 0; i < _rows.Length; i++)
        {
            var (row, name, life, wins) = _rows[i];
            row.Visible = i < all.Length;
            if (row.Visible)
            {
                var avatar = all[i].Object.Get<Avatar>()!;
                (name.Text, name.Verbatim) = avatar.IsOwn ? ("You", false) : (avatar.Name, true);
                life.Text = all[i].LifeLeft.ToString(CultureInfo.CurrentCulture);
                wins.Text = all[i].Wins.ToString(CultureInfo.CurrentCulture);
            }
        }
    }
}
