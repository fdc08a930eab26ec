/*
 * Repeats an action until a condition holds, or throws after a minute with the condition's source
 * text; the time is checked only between two actions, so one that blocks isn't interrupted.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Kobura.Bench;

internal static class Patience
{
    private static readonly TimeSpan Timeout = TimeSpan.FromMinutes(1);

    public static void Until(Func<bool> holds, Action meanwhile, [CallerArgumentExpression(nameof(holds))] string what = "")
    {
        var clock = Stopwatch.StartNew();
        while (!holds())
        {
            if (clock.Elapsed > Timeout)
            {
                throw new TimeoutException("Waited a minute for " + what);
            }

            meanwhile();
        }
    }
}
