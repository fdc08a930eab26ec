using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Poses;
using Kobura.Game.UserContent;
using Kobura.Protocol.Creations;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

[Screen("reports")]
[MenuDoor("Reports", "flag", "What players complain about", Order = 150, IsForModerators = true)]
public sealed partial class ReportsPage : SideMenu
{
    protected override string Title => "Reports";

    protected override string Icon => "flag";

    protected override void OnBuilt()
    {
        _photos.Clicked = () =>
        {
            Open(World, MenuDoor.To("photos"), this);
            Interface.Screen<PhotoMenu>()?.Check();
        };
        _more.Clicked = LoadMore;
        StartRoutine(CountPhotos());
        Load();
    }

    private IEnumerable<Wait> CountPhotos()
    {
        var asked = new CreationLibrary(this, "photo").List(new(CreationShelf.HandedIn, "", CreationOrder.Newest), 0);
        yield return Wait.For(asked);
        int waiting = asked.IsCompletedSuccessfully ? asked.Result?.Total ?? 0 : 0;
        (_photos.Visible, _photos.Text) = (waiting > 0, $"Photos to check: {waiting}");
    }

    private void LoadMore()
    {
        _from = _list.Children.Count < OpenReport.Shown ? 0 : _from + OpenReport.Shown;
        ScrollView.Around(_list)?.ScrollToTop();
        Load();
    }

    private void Load() => WebApi.Ask(this, "getReports", [new("from", _from.ToString(CultureInfo.InvariantCulture))], reply =>
    {
        var reports = Records.TryFromJson<List<OpenReport>>(reply.Text);
        if (reports?.Count == 0 && _from > 0)
        {
            _from = 0;
            Load();
            return;
        }

        _more.Visible = _from > 0 || reports?.Count(static r => r.Id > 0) >= OpenReport.Shown;
        _list.Children.Set(reports?.Select(Entry) ?? []);
        _state.Children.Clear();
        _state.Children.Add(reports is null ? BlankState.Failed("The reports can't be reached.", Load)
            : reports.Count == 0 ? new BlankState("smile", "All is well", "Nobody complains about anybody.")
            : null);
    });
}
