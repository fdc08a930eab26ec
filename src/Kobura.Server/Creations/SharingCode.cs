using System.Security.Cryptography;

namespace Kobura.Server.Creations;

/// <summary>Six characters that players tell each other. None is easily taken for another.</summary>
public static class SharingCode
{
    private const int Length = 6;
    private const string Signs = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    public static string New() => RandomNumberGenerator.GetString(Signs, Length);

    /// <summary>The code that somebody typed: case, spaces and dashes don't matter.</summary>
    public static string Read(string typed) => string.Concat(typed.Where(char.IsLetterOrDigit)).ToUpperInvariant();

    /// <summary>As players read it: ABC-DEF.</summary>
    public static string Show(string code) => $"{code[..3]}-{code[3..]}";
}
