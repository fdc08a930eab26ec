namespace Kobura.Game.Downloads;

public sealed class JSONQevListings
{
    /// <summary>Number of all outfits that fit the request; the list may contain only some of them.</summary>
    public int totalPartners;
    public List<JSONQevListing> jsonQevListings = [];

    public sealed class JSONQevListing
    {
        public int id;
        public string outfit_name_pretty = "", outfit_price = "";

        /// <summary>Empty for outfits that the player doesn't own.</summary>
        public string j_fk_kx_qev_outfits_id = "";
        public string asset_data_android = "", asset_data_ios = "";

        /// <summary>SHA-256 of the file.</summary>
        public string asset_hash = "";

        /// <summary>Picture that an administrator took; empty for none.</summary>
        public string outfit_base64_preview = "";

        public string outfit_base64_content() => asset_data_android.Length > 0 ? asset_data_android : asset_data_ios;
    }
}
