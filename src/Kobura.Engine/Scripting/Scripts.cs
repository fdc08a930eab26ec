/*
 * Runs Lua scripts in one shared state, so globals that one script sets are seen by the next. Text
 * goes through Ready, which compiles it once, and then like a compiled Script through TryRun,
 * which refills the instruction budget, runs the code and turns exceptions into a warning and a
 * false result. FromLua and ToLua convert the values that cross the border in either direction.
 */
using Lua;
using Lua.Standard;

namespace Kobura.Engine;

public sealed class Scripts : IDisposable
{
    private const int InstructionsPerCheck = 1000;

    private readonly LuaState _state = LuaState.Create();
    private readonly Dictionary<string, Script> _compiled = [];
    private readonly Log _log;
    private readonly int _mostInstructions;
    private int _instructionsLeft;

    public Scripts(Log log, int longest = 1_000_000)
    {
        _log = log;
        _mostInstructions = longest;
        _state.OpenBasicLibrary();
        _state.OpenStringLibrary();
        _state.OpenTableLibrary();
        _state.OpenMathLibrary();
        // Must come after OpenBasicLibrary, which would otherwise define these names again.
        foreach (string name in (ReadOnlySpan<string>)["load", "loadfile", "dofile", "loadstring", "collectgarbage"])
        {
            _state.Environment[name] = LuaValue.Nil;
        }

        _state.Environment["print"] = Function("print", arguments =>
        {
            log.Info(string.Join(" ", arguments));
            return null;
        });
        _state.SetHook(
            new LuaFunction("limit", (context, _) =>
            {
                // Called after every 1000 instructions, so the limit takes effect in such steps: a
                // budget of 1500 ends at 2000. The exception ends the script and reaches the catch
                // in TryRun.
                _instructionsLeft -= InstructionsPerCheck;
                return _instructionsLeft > 0 ? new ValueTask<int>(context.Return()) : throw new TimeoutException("it runs too long");
            }),
            "",
            InstructionsPerCheck);
    }

    /// <summary>A global variable: text, double, bool or null.</summary>
    public object? this[string name]
    {
        // Values that are not nil, boolean or number, such as tables, come back as their text.
        get => FromLua(_state.Environment[name]);
        set => _state.Environment[name] = ToLua(value);
    }

    /// <summary>Arguments and result are text, double, bool or null.</summary>
    public void Register(string name, Func<object?[], object?> function) => _state.Environment[name] = Function(name, function);

    /// <summary>
    /// A global that was set to null counts as unknown.
    /// </summary>
    public bool Knows(string name) => _state.Environment[name].Type != LuaValueType.Nil;

    /// <summary>An expression, such as a condition, must begin with "return".</summary>
    public Script Compile(string script, string from)
    {
        try
        {
            return new Script(from, _state.Load(script, from));
        }
        catch (Exception e)
        {
            // A script that doesn't compile is still returned, with null code, so callers needn't
            // catch anything. Running it later just gives false.
            _log.WarnOnce($"{from}: {ShortMessage(e)}");
            return new Script(from, null);
        }
    }

    /// <summary>
    /// True means that the script ran to its end, whatever it returned.
    /// </summary>
    public bool Run(Script script) => TryRun(script, out _);

    public bool Run(string script) => TryRun(Ready(script), out _);

    /// <summary>Null if the script fails or returns nothing.</summary>
    public object? Evaluate(Script script) => TryRun(script, out object? value) ? value : null;

    /// <summary>Null counts as fulfilled, a faulty condition doesn't.</summary>
    public bool Holds(Script? condition) => condition is null || Evaluate(condition) is not (null or false);

    /// <summary>
    /// The text is a bare expression: "gold &gt; 5" is run as "return gold &gt; 5". Blank text
    /// holds, like null.
    /// </summary>
    public bool Holds(string? condition) => string.IsNullOrWhiteSpace(condition) || Holds(Ready("return " + condition));

    public void Dispose() => _state.Dispose();

    private Script Ready(string script)
    {
        if (!_compiled.TryGetValue(script, out var ready))
        {
            // Faulty scripts are kept too, so the same broken text isn't compiled again at each
            // call. The whole text is the key; the shortened one is just for the log.
            _compiled[script] = ready = Compile(script, $"Script \"{(script.Length > 80 ? script[..80] + "…" : script)}\"");
        }

        return ready;
    }

    private bool TryRun(Script script, out object? value)
    {
        value = null;
        if (script.Code is not { } code)
        {
            return false;
        }

        try
        {
            // Each run starts with the full budget; without this, the runs would use it up
            // together.
            _instructionsLeft = _mostInstructions;
            // Blocks until the script has ended. GetResult throws the script's own exception, not
            // an AggregateException, so ShortMessage sees the real text.
            var result = _state.ExecuteAsync(code).AsTask().GetAwaiter().GetResult();
            value = result.Length > 0 ? FromLua(result[0]) : null;
            return true;
        }
        catch (Exception e)
        {
            // Globals that the script changed before it failed keep their new values.
            _log.WarnOnce($"{script.Origin}: {ShortMessage(e)}");
            return false;
        }
    }

    /// <summary>Leaves out Lua's own description of the place.</summary>
    private static string ShortMessage(Exception e)
    {
        // From [string "shop"]:3: no such item, this finds the end of the quoted name, then the
        // colon and space after the 3, and leaves "no such item". Other messages stay whole.
        int place = e.Message.LastIndexOf("\"]:", StringComparison.Ordinal);
        int end = place < 0 ? -1 : e.Message.IndexOf(": ", place, StringComparison.Ordinal);
        return end < 0 ? e.Message : e.Message[(end + 2)..];
    }

    private static LuaFunction Function(string name, Func<object?[], object?> function) => new(name, (context, _) =>
    {
        object?[] arguments = new object?[context.ArgumentCount];
        for (int i = 0; i < arguments.Length; i++)
        {
            arguments[i] = FromLua(context.GetArgument(i));
        }

        return new ValueTask<int>(context.Return(ToLua(function(arguments))));
    });

    private static object? FromLua(LuaValue value) => value.Type switch
    {
        LuaValueType.Nil => null,
        LuaValueType.Boolean => value.ToBoolean(),
        LuaValueType.Number => value.Read<double>(),
        _ => value.ToString(),
    };

    /// <summary>
    /// Text and bool are IConvertible as well, so their cases must come first, or true would become
    /// 1. An int 3 becomes 3.0.
    /// </summary>
    private static LuaValue ToLua(object? value) => value switch
    {
        null => LuaValue.Nil,
        bool b => b,
        string s => s,
        IConvertible number => number.ToDouble(System.Globalization.CultureInfo.InvariantCulture),
        _ => throw new ArgumentException($"Scripts can't hold a {value.GetType().Name}"),
    };
}
