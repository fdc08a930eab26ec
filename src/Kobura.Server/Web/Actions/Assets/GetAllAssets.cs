namespace Kobura.Server.Web.Actions;

/// <summary>
/// Lists of files to download. getAllAssets: all; getAllAssetCategories: one of each category (field animationsOnly:
/// ANIM_ONLY or empty); getAllAssetByCategory: one of each name (field category); getAllNodes: the variants of a name (field
/// asset_name). Reply: JSON.
/// </summary>
[Answers("getAllAssets", "getAllAssetCategories", "getAllAssetByCategory", "getAllNodes")]
[ReadsOnly]
public sealed class GetAllAssets : WebAction
{
    public override Task<string> Run(Ask ask)
    {
        var all = Assets.All;
        bool onlyAnimations = ask.Optional("animationsOnly") == "ANIM_ONLY";
        return Task.FromResult(Reply.Record(new
        {
            maxAssets = 15,
            jsonStreamingAssets = ask.Func switch
            {
                "getAllAssetCategories" => all.Where(a => a.animation_type == 1 || !onlyAnimations).DistinctBy(static a => a.asset_category),
                "getAllAssetByCategory" => all.Where(a => a.asset_category == ask.Text("category")).DistinctBy(static a => a.asset_name),
                "getAllNodes" => all.Where(a => a.asset_name == ask.Text("asset_name")),
                _ => all,
            },
        }));
    }
}
