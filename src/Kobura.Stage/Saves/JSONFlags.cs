namespace Kobura.Stage.Saves;

public sealed class JSONFlags
{
    public List<JSONFlag> jsonFlags = [];

    public sealed class JSONFlag
    {
        public string FlagID = "", FlagName = "", FlagDate = "";

        /// <summary>A picture as a data address: a word about its kind, a comma, and the file as Base64.</summary>
        public string FlagBase64 = "";
    }
}
