/*
 * Lists open complaints for moderators, one page at a time, and leads to the photos waiting for a
 * check. OnBuilt wires the buttons, starts counting photos and loads the first reports. LoadMore
 * moves _firstReport on, and Load replaces the list with the reports from there.
 */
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
            Open(World, MenuDoor.FindMoreMenuEntry("photos"), this);
            Interface.Screen<PhotoMenu>()?.OpenPhotosToCheck();
        };
        _more.Clicked = LoadMore;
        StartRoutine(CountPhotos());
        Load();
    }

    private IEnumerable<Wait> CountPhotos()
    {
        var asked = new CreationLibrary(this, "photo").List(new(CreationShelf.HandedIn, "", CreationOrder.Newest), 0);
        yield return Wait.For(asked);
        // A failed request counts as 0, which hides the button.
        int waiting = asked.IsCompletedSuccessfully ? asked.Result?.Total ?? 0 : 0;
        (_photos.Visible, _photos.Text) = (waiting > 0, $"Photos to check: {waiting}");
    }

    private void LoadMore()
    {
        // A page that isn't full was the last one, so the button leads back to the start.
        _firstReport = _list.Children.Count < OpenReport.MostPerPage ? 0 : _firstReport + OpenReport.MostPerPage;
        ScrollView.Around(_list)?.ScrollToTop();
        Load();
    }

    private void Load() => WebApi.Ask(this, "getReports", [new("from", _firstReport.ToString(CultureInfo.InvariantCulture))], reply =>
    {
        var reports = Records.TryFromJson<List<OpenReport>>(reply.Text);
        // If the last page was exactly full, the next is empty and the list starts over. The check
        // for _firstReport > 0 stops this from repeating when there are no reports at all.
        if (reports?.Count == 0 && _firstReport > 0)
        {
            _firstReport = 0;
            Load();
            return;
        }

        // With null reports the comparison is false, so a failed first page shows no button.
        _more.Visible = _firstReport > 0 || reports?.Count(static r => r.Id > 0) >= OpenReport.MostPerPage;
        _list.Children.Set(reports?.Select(Entry) ?? []);
        _state.Children.Clear();
        _state.Children.Add(reports is null ? BlankState.Failed("The reports can't be reached.", Load)
            : reports.Count == 0 ? new BlankState("smile", "All is well", "Nobody complains about anybody.")
            : null);
    });
}
