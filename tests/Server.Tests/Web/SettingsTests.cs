/*
 * Compares the table of server settings with the methods of ServerSettings, so that neither can
 * gain, lose or change a setting alone.
 */
using System.Reflection;
using Kobura.Protocol.Accounts;
using Kobura.Protocol.Texts;
using Xunit;

namespace Kobura.ServerTests.Web;

public sealed class SettingsTests
{
    [Fact]
    public void The_owners_file_lists_each_setting_with_its_usual_value()
    {
        var usual = new ServerSettings(static (_, usual) => usual);
        // Reflection calls each declared public method, which must take no arguments and return an
        // int.
        var known = typeof(ServerSettings).GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
            .Select(m => (m.Name, (int)m.Invoke(usual, null)!));
        Assert.Equal(known.Order(), TextTable.Read("settings", "server").Rows.Select(static row => (row[0], row.Number(1))).Order());
    }
}
