/*
 * Runs small scripts against registered functions and shared variables, and checks that bad ones
 * fail without harm to later ones.
 */
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Scripting;

public sealed class ScriptsTests
{
    private readonly List<string> _said = [];
    private readonly Scripts _scripts;

    /// <summary>
    /// The limit of 100,000 is what ends the endless loop below. The log writes into a list so that
    /// its lines can be counted.
    /// </summary>
    public ScriptsTests() => _scripts = new Scripts(new Log { Write = _said.Add }, longest: 100_000);

    [Fact]
    public void Scripts_see_the_games_functions_and_variables()
    {
        int total = 0;
        // Script numbers arrive as boxed doubles. They have to be unboxed as double before the
        // cast to int.
        _scripts.Register("add", a => total += (int)(double)a[0]!);
        _scripts["Runes"] = 4;
        Assert.True(_scripts.Run("for i = 1, 3 do add(i) end; Quest = 'active'"));
        Assert.Equal(6, total);
        Assert.True(_scripts.Holds("Quest == 'active' and Runes > 3"));
        Assert.False(_scripts.Holds("Runes > 4"));
        Assert.Equal("active", _scripts["Quest"]);
    }

    /// <summary>
    /// In the last script the addition after the call prevents a tail call, so the recursion really
    /// fills the stack.
    /// </summary>
    [Theory]
    [InlineData("while true do end")]
    [InlineData("this is no script")]
    [InlineData("os.execute('x')")]
    [InlineData("load('x')()")]
    [InlineData("local f f = function() return f() + 1 end f()")]
    public void Bad_scripts_end_with_one_line_in_the_log(string script)
    {
        Assert.False(_scripts.Run(script));
        // The second run fails again but must not add another line.
        Assert.False(_scripts.Run(script));
        Assert.Single(_said);
        Assert.True(_scripts.Run("x = 1"));
    }
}
