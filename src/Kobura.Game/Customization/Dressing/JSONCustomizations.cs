namespace Kobura.Game.Customization.Dressing;

/// <summary>The server's reply with a page of stored looks.</summary>
public sealed class JSONCustomizations
{
    public List<JSONCustomization> jsonCustomizations = [];

    public sealed class JSONCustomization
    {
        public string ID = "", Number = "", OutfitName = "", Idle = "", Date = "";

        /// <summary>A picture file as Base64.</summary>
        public string ImgPreview = "";
    }
}
