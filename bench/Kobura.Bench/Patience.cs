using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Kobura.Bench;

/// <summary>Waiting that gives up after a minute and says what for, instead of measuring nothing for ever.</summary>
internal static class Patience
{
    private static readonly TimeSpan Most = TimeSpan.FromMinutes(1);

    public static void Until(Func<bool> holds, Action meanwhile, [CallerArgumentExpression(nameof(holds))] string what = "")
    {
        var clock = Stopwatch.StartNew();
        while (!holds())
        {
            if (clock.Elapsed > Most)
            {
                throw new TimeoutException("Waited a minute for " + what);
            }

            meanwhile();
        }
    }
}
