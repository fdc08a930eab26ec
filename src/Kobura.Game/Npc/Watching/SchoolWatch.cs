using Kobura.Engine;
using Kobura.Game.Interface;
using Kobura.Game.Player;

namespace Kobura.Game.Npc;

/// <summary>How everybody at school is, what they did of late, and a camera that goes along with whom one chooses.</summary>
[Screen("school-watch")]
public sealed partial class SchoolWatch : SideMenu
{
    private const float RefreshEvery = 1f;

    private Mind[] _students = [];
    private WatchCamera? _camera;
    private float _untilRefresh;

    protected override string Title => "School life";

    protected override string Icon => "people";

    protected override string? OpenedBy => "SchoolLife";

    private Mind? Chosen => _camera is { IsDestroyed: false, Whom: { IsDestroyed: false } whom } ? whom.Get<Mind>() : null;

    protected override void OnShown()
    {
        base.OnShown();
        Engagements.Own?.Begin(Engagements.Reading);
        _students = [.. World.All<Mind>().Where(static m => m.Object.Get<Needs>() is not null).OrderBy(static m => m.Object.Name, StringComparer.Ordinal)];
        ShowStudents();
        Refresh();
    }

    protected override void OnHidden()
    {
        _camera?.Object.Destroy();
        Engagements.Own?.End(Engagements.Reading);
        base.OnHidden();
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        _untilRefresh -= World.Time.RealDelta;
        if (_untilRefresh <= 0f)
        {
            _untilRefresh = RefreshEvery;
            Refresh();
        }
    }

    private void SendHome()
    {
        World.First<Residents>()?.SendHome();
        _students = [];
        ShowStudents();
    }

    /// <summary>Goes along with somebody; chosen again, from the next side.</summary>
    private void Watch(Mind who)
    {
        if (who.IsDestroyed)
        {
            return;
        }

        if (Chosen == who)
        {
            _camera!.Side = (_camera.Side + 1) % WatchCamera.Views;
        }
        else
        {
            _camera?.Object.Destroy();
            _camera = World.Create("WatchCamera").Add<WatchCamera>(c => c.Whom = who.Object);
        }

        Refresh();
    }
}
