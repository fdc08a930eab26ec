using Kobura.Protocol;

namespace Kobura.Server.Web.Actions;

/// <summary>The file of an outfit that does not come with the game. Field: "id". Reply: JSON, an empty list when there is none.</summary>
[ReadsOnly]
public sealed class DownloadQevOutfit : WebAction
{
    public override Task<string> Run(Ask ask)
    {
        int id = ask.Number("id", 0, int.MaxValue);
        return Task.FromResult(Reply.Record(new
        {
            jsonQevListings = Outfits.File(id) is { } file
                ? [new { id, asset_data_android = BundleText.Write(file), asset_hash = Outfits.Hash(id) }]
                : Array.Empty<object>(),
        }));
    }
}
