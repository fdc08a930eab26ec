/*
 * Holds process-wide mode flags; resetImportantStaticVariables clears IS_NIGHT but leaves
 * SURVIVING_MODE_IS_ON unchanged.
 */
namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    public static bool SURVIVING_MODE_IS_ON, IS_NIGHT;
}
