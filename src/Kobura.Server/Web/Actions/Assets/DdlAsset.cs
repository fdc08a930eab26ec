using Kobura.Protocol;

namespace Kobura.Server.Web.Actions;

/// <summary>A file to download; its identifier stands in the address as "assetId". Reply: the file as <see cref="BundleText"/>.</summary>
[Answers("ddlAsset", "ddlAssetVoice")]
[ReadsOnly]
public sealed class DdlAsset : WebAction
{
    public override Task<string> Run(Ask ask) => Task.FromResult(
        BundleText.Write(Assets.File(ask.Query("assetId")) ?? throw new Refusal("There is no such file")));
}
