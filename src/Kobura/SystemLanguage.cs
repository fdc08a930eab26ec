using Kobura.Stage;
using Microsoft.Win32;

namespace Kobura;

internal static class SystemLanguage
{
    public static void UseByDefault()
    {
        if (ForAllEditions.Language is null && Find() is { Length: >= 2 } found
            && TranslationManager.Languages.FirstOrDefault(l => l == "localization_" + found[..2].ToLowerInvariant()) is { } language)
        {
            ForAllEditions.SetLanguage(language);
        }
    }

    /// <summary>
    /// The system's language, such as "de-DE" or "de_DE.UTF-8". The runtime can't tell it, because the program is built without data on cultures.
    /// </summary>
    private static string? Find() => OperatingSystem.IsWindows()
        ? Registry.GetValue(@"HKEY_CURRENT_USER\Control Panel\International", "LocaleName", null) as string
        : new[] { "LC_ALL", "LC_MESSAGES", "LANG" }.Select(Environment.GetEnvironmentVariable).FirstOrDefault(static v => !string.IsNullOrEmpty(v));
}
