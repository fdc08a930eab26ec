/*
 * Makes random codes of six signs, without I, O, 0 and 1. Show turns "ABCDEF" into "ABC-DEF", and
 * Normalize turns "abc-def" back into "ABCDEF".
 */
using System.Security.Cryptography;

namespace Kobura.Server.Creations;

public static class SharingCode
{
    private const int Length = 6;
    private const string Signs = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    public static string New() => RandomNumberGenerator.GetString(Signs, Length);

    public static string Normalize(string typed) => string.Concat(typed.Where(char.IsLetterOrDigit)).ToUpperInvariant();

    public static string Show(string code) => $"{code[..3]}-{code[3..]}";
}
