namespace Kobura.Game.Resources.Downloads;

/// <summary>Outfits as the server lists and sends them.</summary>
public sealed class JSONQevListings
{
    public List<JSONQevListing> jsonQevListings = [];

    public sealed class JSONQevListing
    {
        public int id;
        public string asset_data_android = "", asset_data_ios = "";

        /// <summary>The file, in whichever of the two places it stands.</summary>
        public string outfit_base64_content() => asset_data_android.Length > 0 ? asset_data_android : asset_data_ios;
    }
}
