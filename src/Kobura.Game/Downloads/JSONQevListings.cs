namespace Kobura.Game.Downloads;

/// <summary>Outfits as the server lists and sends them.</summary>
public sealed class JSONQevListings
{
    /// <summary>How many there are in all; the list may hold a part of them.</summary>
    public int totalPartners;
    public List<JSONQevListing> jsonQevListings = [];

    public sealed class JSONQevListing
    {
        public int id;
        public string outfit_name_pretty = "", outfit_price = "";

        /// <summary>Not empty for the player's own outfits.</summary>
        public string j_fk_kx_qev_outfits_id = "";
        public string asset_data_android = "", asset_data_ios = "";

        /// <summary>SHA-256 of the file.</summary>
        public string asset_hash = "";

        /// <summary>The picture that an administrator took; empty if there is none.</summary>
        public string outfit_base64_preview = "";

        /// <summary>The file, in whichever of the two places it stands.</summary>
        public string outfit_base64_content() => asset_data_android.Length > 0 ? asset_data_android : asset_data_ios;
    }
}
