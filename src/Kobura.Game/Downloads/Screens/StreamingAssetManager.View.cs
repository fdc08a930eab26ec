/*
 * Lays out the movements screen: tabs for the kinds, a list with a state widget in the same space,
 * and the download bar. Entry draws a row from _playing, _loading and the store as they are at
 * that moment, so the list must be refreshed after a change to them. A press on a row goes to
 * Choose.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;
using Asset = Kobura.Game.Downloads.JSONStreamingAssets.JSONStreamingAsset;

namespace Kobura.Game.Downloads;

public sealed partial class StreamingAssetManager
{
    /// <summary>
    /// "All" has to stay at index 0, which ShowKind takes to mean no filter.
    /// </summary>
    private readonly Tabs _kinds = new(["All"]) { Visible = false };
    private readonly ScrollList _list = new() { Name = "movements", RowHeight = 60f, Gap = 4f };
    private readonly Widget _state = new();
    private DownloadBar _bar = null!;

    protected override Widget Content()
    {
        _bar = new DownloadBar(this)
        {
            Visible = false,
            MissingDownloads = () => [.. _all.Where(static a => !StreamingAssets.Store.Has(a.id)).Select(static a => (Func<Task<bool>>)(() => Fetch(a)))],
            FileLoaded = ShowCount,
        };
        return new Column { Gap = 14f, Children = { _kinds, new Widget { Grow = 1f, Children = { _list, _state } }, _bar } };
    }

    private ListRow Entry(Asset asset)
    {
        bool plays = asset == _playing;
        string icon = plays ? "stop" : StreamingAssets.Store.Has(asset.id) ? "play" : "download";
        Widget end = asset == _loading ? new Spinner { Size = 20f } : new Icon(icon, 20f);
        return new ListRow("pose", asset.asset_name, asset.description, () => Choose(asset), end) { Selected = plays };
    }
}
