using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

/// <summary>What players complain about, for those who look after the server.</summary>
[Screen("reports")]
[MenuDoor("Reports", "flag", "What players complain about", Order = 150, IsForModerators = true)]
public sealed partial class ReportsPage : SideMenu
{
    protected override string Title => "Reports";

    protected override string Icon => "flag";

    protected override void OnBuilt() => Load();

    private void Load() => WebApi.Ask(this, "getReports", null, reply =>
    {
        var reports = Records.TryFromJson<List<OpenReport>>(reply.Text);
        _list.Children.Set(reports?.Select(Entry) ?? []);
        _state.Children.Clear();
        _state.Children.Add(reports is null ? BlankState.Failed("The reports can't be reached.", Load)
            : reports.Count == 0 ? new BlankState("smile", "All is well", "Nobody complains about anybody.")
            : null);
    });
}
