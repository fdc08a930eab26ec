namespace Kobura.Game.Downloads;

/// <summary>The server's list of movements to download.</summary>
public sealed class JSONStreamingAssets
{
    public List<JSONStreamingAsset> jsonStreamingAssets = [];

    public sealed class JSONStreamingAsset
    {
        public string id = "", asset_category = "", asset_name = "", description = "";

        /// <summary>SHA-256 of the file.</summary>
        public string asset_data = "";

        public float asset_speed = 1f;
    }
}
