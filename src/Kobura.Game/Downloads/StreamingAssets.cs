using Kobura.Engine;
using Kobura.Protocol;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Downloads;

/// <summary>Files of movements that the game downloads on demand.</summary>
public static class StreamingAssets
{
    private const float MostDownloadSeconds = 60f;

    public static readonly DownloadStore Store = new("assets");

    /// <summary>Gets the file from this machine or else from the server; null if that fails.</summary>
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

        var reply = await WebApi.Ask("ddlAsset", null, $"{AllStaticMemberVariable.CALL_URL_QZ()}?assetId={asset.id}", MostDownloadSeconds).ConfigureAwait(false);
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
            // The file can be used without being saved; next time it is downloaded again.
        }

        return file;
    }
}
