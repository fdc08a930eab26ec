using Kobura.Engine;
using Kobura.Protocol;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Downloads;

/// <summary>Files of movements that the game downloads on demand.</summary>
public static class StreamingAssets
{
    /// <summary>Most seconds for one download.</summary>
    private const float MostSeconds = 60f;

    public static readonly DownloadStore Store = new("assets");

    /// <summary>
    /// Gives the file from this machine or, if it is missing or damaged, from the server. Null if that fails. Only files that match the list are stored.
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
            // The file can be used without being saved; next time it is downloaded again.
        }

        return file;
    }
}
