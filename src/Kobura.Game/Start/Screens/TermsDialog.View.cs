/*
 * Lays out the consent dialog: two short paragraphs, and a row with two buttons for reading the
 * full texts and one for agreeing. The reading buttons go through Show, which leaves the dialog
 * open, while Agree closes it.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

public sealed partial class TermsDialog
{
    protected override Widget Build() => new Frame("Before you play")
    {
        Width = 660f,
        Body =
        {
            Children =
            {
                new Column
                {
                    Gap = 14f,
                    Children =
                    {
                        new Label("Be kind to others, keep your real name and address to yourself, and tell an adult when something feels wrong."),
                        new Label("By playing you accept the terms of use and the privacy policy."),
                    },
                },
            },
        },
        ButtonRow =
        {
            Children =
            {
                new Button("Terms of use", () => Show("Terms of use", "terms"), Roles.Quiet, "note") { IsSecondary = true },
                new Button("Privacy", () => Show("Privacy", "privacy"), Roles.Quiet, "shield") { IsSecondary = true },
                new Widget { Grow = 1f },
                new Button("I agree", Agree, Roles.Primary) { Name = "agree" },
            },
        },
    };
}
