namespace Kobura.Game.Accounts;

/// <summary>The secrets of the game, as the server lists them.</summary>
public sealed class JSONTutorials
{
    public List<JSONTutorial> jsonTutorials = [];

    /// <summary>A secret, how to find it, and its picture as a data URL.</summary>
    public sealed class JSONTutorial
    {
        public string Name = "", Description = "", ImgBase64 = "";
    }
}
