/*
 * Gives the key "FLAG" a constant, so that its users can't differ in spelling.
 */
namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    public static class CTYPES
    {
        public const string FLAG = "FLAG";
    }
}
