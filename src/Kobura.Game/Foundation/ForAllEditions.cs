namespace Kobura.Game.Foundation;

/// <summary>
/// What the player settles once for all editions. Each of them has a save game of its own, which is read only after
/// the first screens.
/// </summary>
public static class ForAllEditions
{
    private const string LanguageFile = "language";
    private const string ConsentFile = "agreed-to-terms";

    /// <summary>The chosen language, such as "localization_de"; null until there is one.</summary>
    public static string? Language => GameState.Storage.ReadText(LanguageFile);

    public static bool HasAgreedToTerms => GameState.Storage.Exists(ConsentFile);

    public static void SpeakFromNowOn(string language) => GameState.Storage.TryWriteText(LanguageFile, language);

    public static void AgreeToTerms() => GameState.Storage.TryWriteText(ConsentFile, "yes");
}
