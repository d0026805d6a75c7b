/*
 * Gathers the interface's sprite lists into one bundle and gives some pictures further names. Both
 * lists are lambdas, built anew when called. An alias pair puts the further name first:
 * choice.disabled stands for filter.on, while choice.normal and choice.pressed share filter.off.
 */
using Marrowgate.Art.Packing;

namespace Marrowgate.Art.Interface;

/// <summary>Everything that windows are built of.</summary>
public static class InterfacePictures
{
    public static readonly Bundle Bundle = new("ui", nameof(Interface))
    {
        BuiltIn = true,
        Pictures = () => [.. Widgets.All, .. SmallParts.All, .. HudParts.All, .. CardParts.All, .. DrawnCards.All, .. HeroPage.All, .. Backdrops.All, .. Speech.All, .. Icons.Sprites, .. Glyphs.All],
        Aliases = () =>
        [
            .. Enumerable.Range(1, 6).Select(rarity => ($"UIBox/{rarity}", $"slot.{rarity}")),
            ("choice.normal", "filter.off"), ("choice.pressed", "filter.off"), ("choice.disabled", "filter.on"),
            ("entry.normal", "row.normal"), ("entry.pressed", "row.normal"), ("entry.disabled", "row.selected"),
            ("MailPanel/message", "icon/mail"), ("UnionPanel/SiencePanel/HighLightSience", "button.small.normal"),
        ],
    };
}
