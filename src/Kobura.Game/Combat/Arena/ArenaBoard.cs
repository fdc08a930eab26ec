/*
 * Shows the players with the most wins in the arena and the own player's record. OnFrame compares
 * each frame with the last one: entering loads the totals from the server, and being put out
 * counts as a defeat, whereas wins come in through AddWin. The rows are filled again from the live
 * players every quarter of a second.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Protocol.Social;
using Kobura.Stage;

namespace Kobura.Game.Combat;

[PartOf(Home.Map)]
[Screen("arena-board")]
public sealed partial class ArenaBoard : Screen
{
    private const float UpdateSeconds = 0.25f;

    private float _secondsToUpdate;
    private bool _wasIn, _wasOut;

    // Totals from the server, plus the results since the player entered the arena.
    private int _wins, _defeats;

    internal void AddWin()
    {
        _wins++;
        ShowRecord();
    }

    public override ScreenKind Kind => ScreenKind.Hud;

    protected override void OnFrame(float seconds)
    {
        var own = Avatar.Own(World)?.Object.Get<ArenaPlayer>();
        bool isIn = own is { IsIn: true }, isOut = isIn && own!.Object.Get<Life>()!.IsOut;
        if (isIn && !_wasIn)
        {
            Load();
        }

        // Being out lasts for many frames, so only the change counts.
        if (isOut && !_wasOut)
        {
            _defeats++;
            ShowRecord();
        }

        (_wasIn, _wasOut) = (isIn, isOut);
        _panel.Visible = isIn && Interface.Screen<MapHud>() is { IsWhole: true };
        _secondsToUpdate -= seconds;
        // Comes after the counting, so that a defeat counts even while the board is hidden. The
        // timer runs on as well, so a board hidden for longer than the interval is filled in the
        // first frame it returns.
        if (!_panel.Visible || _secondsToUpdate > 0f)
        {
            return;
        }

        _secondsToUpdate = UpdateSeconds;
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

    /// <summary>
    /// The reply is added to the counts, not put in their place, so results during the request
    /// aren't lost: one win since entering and 40 from the server make 41. Until then the record
    /// stays hidden, as it would lack the totals.
    /// </summary>
    private void Load()
    {
        (_wins, _defeats) = (0, 0);
        _record.Visible = false;
        WebApi.Ask(this, "getPvPStats", [], reply =>
        {
            if (reply.IsOk && int.TryParse(reply[1], CultureInfo.InvariantCulture, out int wins) && int.TryParse(reply[2], CultureInfo.InvariantCulture, out int defeats))
            {
                (_wins, _defeats, _record.Visible) = (_wins + wins, _defeats + defeats, true);
                ShowRecord();
            }
            else
            {
                Interface.Notice(ApiReply.GeneralError, Roles.Failure);
            }
        });
    }

    private void ShowRecord() => _record.Text = $"Won: {_wins}, out: {_defeats}";
}
