namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{

    /// <summary>Slots of an outfit.</summary>
    public static class CTYPES
    {
        public const string FLAG = "FLAG";
    }
}
