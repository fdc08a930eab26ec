using Kobura.Engine;
using Kobura.Protocol;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Downloads;

/// <summary>Files that the game fetches when they are wanted.</summary>
public static class StreamingAssets
{
    /// <summary>Seconds for one download.</summary>
    private const float MostSeconds = 60f;

    public static readonly DownloadStore Store = new("assets");

    /// <summary>
    /// The file from this machine or, if it is missing or damaged, from the server. Null if it can't be had; nothing is
    /// kept that is not what the list promised.
    /// </summary>
    public static async Task<byte[]?> Get(JSONStreamingAssets.JSONStreamingAsset asset)
    {
        if (!DownloadStore.IsSafe(asset.id))
        {
            return null;
        }

        if (Store.Read(asset.id, asset.asset_data) is { } known)
        {
            return known;
        }

        var reply = await WebApi.Ask("ddlAsset", null, $"{AllStaticMemberVariable.CALL_URL_QZ()}?assetId={asset.id}", MostSeconds).ConfigureAwait(false);
        if (BundleText.Read(reply.Text) is not { } file || Ciphers.Sha256(file) != asset.asset_data)
        {
            return null;
        }

        try
        {
            Store.Write(asset.id, file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // It can be used all the same; next time it is fetched again.
        }

        return file;
    }
}
