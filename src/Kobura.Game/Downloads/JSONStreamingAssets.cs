namespace Kobura.Game.Downloads;

/// <summary>The server's list of files to download.</summary>
public sealed class JSONStreamingAssets
{
    /// <summary>How many downloaded things a player may wear at once.</summary>
    public int maxAssets = 15;

    public List<JSONStreamingAsset> jsonStreamingAssets = [];

    public sealed class JSONStreamingAsset
    {
        public string id = "", asset_category = "", asset_name = "", asset_node_name = "", description = "";

        /// <summary>1 for a movement; else a model, which hangs on the bone <see cref="asset_node"/>.</summary>
        public int animation_type;

        public string asset_node = "";

        /// <summary>SHA-256 of the file.</summary>
        public string asset_data = "";

        public float asset_speed = 1f;
    }
}
