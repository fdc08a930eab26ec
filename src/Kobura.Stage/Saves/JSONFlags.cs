namespace Kobura.Stage.Saves;

public sealed class JSONFlags
{
    public List<JSONFlag> jsonFlags = [];

    public sealed class JSONFlag
    {
        public string FlagID = "", FlagName = "", FlagDate = "";

        /// <summary>A picture as a data URL, such as "data:image/png;base64,…".</summary>
        public string FlagBase64 = "";
    }
}
