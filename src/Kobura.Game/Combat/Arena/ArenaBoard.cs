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

    // The server has counted a win or a defeat by then.
    private const float Counting = 1f;

    private float _untilLook;
    private float _untilAsk;
    private (int Wins, bool IsOut)? _standing;

    public override ScreenKind Kind => ScreenKind.Hud;

    protected override void OnFrame(float seconds)
    {
        (int, bool)? standing = Avatar.Own(World)?.Object.Get<ArenaPlayer>() is { IsIn: true } own ? (own.Wins, own.Object.Get<Life>()!.IsOut) : null;
        if (standing != _standing)
        {
            (_standing, _untilAsk) = (standing, Counting);
        }

        if (_untilAsk > 0f && (_untilAsk -= seconds) <= 0f)
        {
            WebApi.Ask(this, "getPvPStats", [], reply => (_record.Text, _record.Visible) = (reply.IsOk ? reply[1] : "", reply.IsOk));
        }

        _panel.Visible = standing is not null && Interface.Screen<MapHud>() is { IsWhole: true };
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
                life.Text = all[i].Object.Get<Life>()!.Left.ToString(CultureInfo.CurrentCulture);
                wins.Text = all[i].Wins.ToString(CultureInfo.CurrentCulture);
            }
        }
    }
}
