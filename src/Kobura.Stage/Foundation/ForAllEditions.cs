namespace Kobura.Stage;

/// <summary>
/// Settings that all editions share. The first screens need them, and the edition's own save game isn't loaded until later.
/// </summary>
public static class ForAllEditions
{
    private const string LanguageFile = "language";
    private const string ConsentFile = "agreed-to-terms";
    private const string PlayedFile = "last-played";
    private const string SkippedFile = "skips-first-screen";

    /// <summary>The chosen language, such as "localization_de"; null if the player hasn't chosen one.</summary>
    public static string? Language => GameState.Storage.TryReadText(LanguageFile);

    public static bool HasAgreedToTerms => GameState.Storage.Exists(ConsentFile);

    public static bool HasPlayed => GameState.Storage.Exists(PlayedFile);

    public static AllStaticMemberVariable.GAME_SET LastPlayed =>
        Enum.TryParse(GameState.Storage.TryReadText(PlayedFile), out AllStaticMemberVariable.GAME_SET edition) ? edition : AllStaticMemberVariable.GAME_SET.QZ;

    public static bool SkipsFirstScreen
    {
        get => HasPlayed && GameState.Storage.TryReadText(SkippedFile) == "yes";
        set => GameState.Storage.TryWriteText(SkippedFile, value ? "yes" : "no");
    }

    public static void SetLastPlayed(AllStaticMemberVariable.GAME_SET edition) => GameState.Storage.TryWriteText(PlayedFile, edition.ToString());

    public static void SetLanguage(string language) => GameState.Storage.TryWriteText(LanguageFile, language);

    public static void AgreeToTerms() => GameState.Storage.TryWriteText(ConsentFile, "yes");
}
