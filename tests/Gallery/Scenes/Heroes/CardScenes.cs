/*
 * Lays out one page with three rows of widgets: hero cards, smaller hero widgets and skills.
 * ShowAll makes the widgets with CloneObj as children of the page, and Line scales them and sets
 * them side by side. Marked switches on extra signs on a skill before it is placed.
 */
using System.Numerics;

namespace Marrowgate.Gallery;

/// <summary>Cards, hero widgets and skills in all their states, at the scales at which screens show them.</summary>
sealed class CardScenes : Scenes
{
    public override IEnumerable<GalleryScene> All => [Screen("cards", ShowAll)];

    static void ShowAll()
    {
        var page = new Node("Cards", Stage.Find("Canvas")!.Need("Panel")) { Size = new(1280, 720) };
        page.Add<Image>().Sprite = "window";
        var (make, heroes) = (CloneObj.Instance, Function.Instance.GetAllHeroInfo());
        // The stars decide most other values: Sample(5, 1, 12500) is level 45, advanced 2 and has
        // soldiers of tier 2, since 5 % 4 + 1 = 2. The hero is the last one listed with those
        // stars.
        Hero Sample(int stars, int troop = 0, int soldiers = 0, int study = 0) => new()
        {
            HeroNum = heroes.FindLast(info => info.rare == stars)!.HeroNum, HeroLv = stars * 9, AdvLv = stars / 2, TroopsNum = troop, IsStudy = study,
            SoldierT = stars % 4 + 1, SoldierLv = 3, SoldierCount = soldiers,
        };

        Line(185, (1, make.CloneCard(page, Sample(5, 1, 12500))), (0.82f, make.CloneCard(page, Sample(4, 2, 850))),
            (0.82f, make.CloneCard(page, Sample(3, study: 1))), (0.65f, make.CloneCard(page, Sample(2))), (0.65f, make.CloneCard(page, Sample(3))),
            (1, make.CloneCard(page, null, Function.Instance.GetHeroInfo(81))));
        Line(-80, (1, make.CloneHero(page, Sample(5, 1, 12500))), (1, make.CloneHero(page, null, heroes[7])), (0.8f, make.CloneHero(page, Sample(4, 1, 850))),
            (0.75f, make.CloneHero(page, Sample(3))), (0.6f, make.CloneHero(page, Sample(2, 1, 90))), (0.6f, make.CloneHero(page, Sample(3))));
        Line(-262, (1, make.CloneSkill(page, null, 1, 1)), (1, Marked(make.CloneSkill(page, null, 2, 2), "Select", "HasGet")),
            (1, make.CloneSkill(page, new() { ST = 3, SNum = 3, ResearchPro = 40 })),
            (0.85f, Marked(make.CloneSkill(page, new() { ST = 4, SNum = 1, ResearchPro = 100, UseCount = 2, MaxUseCount = 5 }), "IsNew")),
            (0.7f, make.CloneSkill(page, null, 2, 3)));
    }

    /// <summary>
    /// Returns the node it was given, so that the call can stand inside a row.
    /// </summary>
    static Node Marked(Node skill, params string[] marks)
    {
        foreach (string mark in marks)
            skill.Need(mark).Active = true;
        return skill;
    }

    static void Line(float y, params (float Scale, Node Widget)[] widgets)
    {
        // Positions count from the middle of the 1280 wide page, so -610 leaves 30 free at the
        // left edge.
        float x = -610;
        foreach (var (scale, widget) in widgets)
        {
            widget.Scale = new(scale);
            // A widget is placed by its middle, hence half its scaled width. One 200 wide at 0.8
            // takes 160: its middle is at -530 and the next starts at -436.
            widget.Position = new Vector2(x + widget.Width * scale / 2, y);
            x += widget.Width * scale + 14;
        }
    }
}
