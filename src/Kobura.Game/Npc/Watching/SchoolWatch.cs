/*
 * Runs the "School life" menu and the one camera that it may have on a student. While shown, it
 * holds the Reading engagement and refreshes once a second; when hidden, it removes the camera and
 * ends the engagement. Rows call Watch, which switches the view of the present camera or replaces
 * it for another student. Who is chosen is read from the camera and stored nowhere else.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Npc;

/// <summary>The screen "School life", with students' needs, news, and cameras that follow students.</summary>
[Screen("school-watch")]
public sealed partial class SchoolWatch : SideMenu
{
    private const float RefreshSeconds = 1f;

    private Mind[] _students = [];
    private string[] _absent = [];
    private Mind? _shownChosen;
    private WatchCamera? _camera;
    private float _secondsUntilRefresh;
    private bool _wasInCharge;

    private static bool IsInCharge => GameState.World.IsControlledHere;

    protected override string Title => "School life";

    protected override string Icon => "people";

    protected override string? OpenedBy => "SchoolLife";

    /// <summary>
    /// Null as soon as the camera or its person is destroyed. WatchCamera destroys itself at bed
    /// time, and the choice ends with it.
    /// </summary>
    private Mind? Chosen => _camera is { IsDestroyed: false, Whom: { IsDestroyed: false } whom } ? whom.Get<Mind>() : null;

    protected override void OnShown()
    {
        base.OnShown();
        Engagements.Own?.Begin(Engagements.Reading);
        Refresh();
    }

    protected override void OnHidden()
    {
        ShowOwnView();
        Engagements.Own?.End(Engagements.Reading);
        base.OnHidden();
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        // Real time is counted, so faster time in the game doesn't bring more refreshes.
        _secondsUntilRefresh -= World.Time.RealDelta;
        if (_secondsUntilRefresh <= 0f)
        {
            Refresh();
        }
    }

    /// <summary>
    /// The deed is done only once the player has agreed to the question.
    /// </summary>
    private void SendHome() => Interface.Ask("Send all home", "Until you come to school again", "Send all home", () =>
    {
        World.Do(new SendStudentsHome());
        Refresh();
    });

    private void Call(string student)
    {
        World.First<Residents>()?.Call(student);
        Refresh();
    }

    private void ShowOwnView()
    {
        // The camera may already have destroyed itself, so only a live one is destroyed; the field
        // is cleared either way.
        if (_camera is { IsDestroyed: false })
        {
            _camera.Object.Destroy();
        }

        _camera = null;
    }

    private void Fly()
    {
        // Closing comes first because the menu holds the Reading engagement, and the flight begins
        // one of its own.
        Close();
        FreeCamera.Fly(World);
    }

    /// <param name="side">Number of the camera; -1 for the next one.</param>
    private void Watch(Mind who, int side)
    {
        // A row can outlive its student until the next refresh, so a click may come too late.
        if (who.IsDestroyed)
        {
            return;
        }

        // A camera made now would destroy itself in its next late frame.
        if (World.First<Timetable>()?.Now == DayPhase.BED_TIME)
        {
            Interface.Notice("It is bed time. The cameras rest.");
            return;
        }

        // Only a new choice is refused. Somebody already watched may still be clicked, as their
        // camera waits outside by itself.
        if (Chosen != who && Washroom.IsAt(World, who.Transform.Position))
        {
            Interface.Notice("They take a break. The camera waits outside.");
            return;
        }

        if (Chosen == who)
        {
            // −1 steps to the next view and wraps around: with three views, 2 is followed by 0.
            _camera!.Side = side < 0 ? (_camera.Side + 1) % WatchCamera.ViewCount : side;
        }
        else
        {
            ShowOwnView();
            // −1 becomes the first view for a new camera. Whom has to be set in this callback,
            // since OnWake already reads it.
            _camera = World.Create("WatchCamera").Add<WatchCamera>(c => (c.Whom, c.Side) = (who.Object, Math.Max(0, side)));
        }

        // Shows the new mark and card at once instead of up to a second later.
        Refresh();
    }
}
