using Vantora.Draw;
using Vantora.World.Effects;
using Vantora.World.Map;

namespace Vantora.World;

/// <summary>
/// The order in which everything in the game lives and is seen: this page is the whole of it. Each part and each object is guarded
/// by itself, so that a broken one never takes the others with it.
/// </summary>
internal sealed partial class GameWorld
{
    private const int SwallowingMap = 128;

    private static readonly (int X, int Y)[] ShakeSteps = [(1, 1), (-1, -1), (1, -1), (-1, 1)];

    /// <summary>One tick.</summary>
    private static readonly (string Name, Action<GameWorld> Update)[] Steps =
    [
        ("the magnification", static w => w.UpdateZoom()),
        ("the player's helpers", static w => w.UpdateHelpers()),
        ("the automatic fight", static w => w.UpdateAutoFight()),
        ("the camera", static w => w.UpdateCamera()),
        ("others", static w => w.Characters.UpdateAll(static character => character.Update())),
        ("vehicles", static w => w.Vehicles.UpdateAll(static vehicle => vehicle.Update())),
        ("the player", static w => w.Me.Update()),
        ("the exits", static w => w.Exits.Update()),
        ("data effects", static w => w.DataEffects.Update()),
        ("monsters", static w => w.Mobs.UpdateAll(static mob => mob.Update())),
        ("people", static w => w.Npcs.UpdateAll(static npc => npc.Update())),
        ("names", static w => w.Names.Update()),
        ("labels", static w => w.Labels.UpdateAll(static label => label.Update())),
        ("the player's goal", static w => w.Hands.Pointer.UpdateMark()),
        ("things on the ground", static w => w.GroundItems.UpdateAll(static item => item.Update())),
        ("small effects", static w => w.Effects.Update()),
        ("the summons of all", static w => w.SharedSummons.Update()),
        ("the weather", static w => w.Weather.Update()),
        ("the landscape", static w => w.Background.Update()),
        ("the tiles", static w => w.Tiles.Update()),
        ("flashes", static w => w.Screen.Update()),
        ("what the player may do", static w => w.Hands.Interaction.Update()),
        ("what has waited for the end of a skill", static w => w.Hands.Fight.GoOn()),
        ("the stick", static w => w.Hands.Stick.Update()),
        ("the captcha", static w => w.Hands.Captcha.Update()),
        ("the display", static w => w.Hands.Hud.Update()),
        ("skill effects", static w => w.SkillEffects.Update()),
        ("skeletons of skills and blows", static w => w.Skeletons.Update()),
    ];

    /// <summary>From the sky to what is nearest to the eye.</summary>
    private static readonly Layer[] MapLayers =
    [
        new(Space.View, "the landscape", static (w, g) => w.Background.Paint(g)),
        new(Space.View, "the dark sky", static (w, g) => w.Background.PaintVeil(g)),
        new(Space.Map, "ships", static (w, g) => w.Weather.PaintShips(g)),
        new(Space.Map, "effects at the back", static (w, g) => w.DataEffects.Paint(g, EffectLayer.Back)),
        new(Space.Map, "scenery behind the ground", static (w, g) => w.Decorations.Paint(g, 1)),
        new(Space.Map, "rings of light", static (w, g) => w.GroundItems.PaintAll(g, static (item, g) => item.PaintRing(g))),
        new(Space.Map, "the ground", static (w, g) => w.Tiles.Paint(g)),
        new(Space.Map, "water", static (w, g) => w.Tiles.PaintWater(g)),
        new(Space.Map, "whom a boss has swallowed", static (w, g) => w.PaintSwallowed(g)),
        new(Space.Map, "scenery behind figures", static (w, g) => w.Decorations.Paint(g, 2)),
        new(Space.Map, "weather behind figures", static (w, g) => w.Weather.PaintBack(g)),
        new(Space.Map, "skills at the back", static (w, g) => w.SkillEffects.Paint(g, EffectLayer.Back)),
        new(Space.Map, "dust", static (w, g) => w.Effects.PaintFootprints(g)),
        new(Space.Map, "holes of vehicles", static (w, g) => w.Vehicles.PaintAll(g, static (vehicle, g) => vehicle.PaintHole(g))),
        new(Space.Map, "where the hand points", static (w, g) => w.PaintGuide(g)),
        new(Space.Map, "people", static (w, g) => w.Npcs.PaintAll(g, static (npc, g) => npc.Paint(g))),
        new(Space.Ground, "shadows of others", static (w, g) => w.Characters.PaintAll(g, static (character, g) => character.NamePlate.PaintShadow(g))),
        new(Space.Ground, "the player's shadow", static (w, g) => w.Me.NamePlate.PaintShadow(g)),
        new(Space.Ground, "effects behind monsters", static (w, g) => w.DataEffects.Paint(g, EffectLayer.Middle)),
        new(Space.Ground, "monsters", static (w, g) => w.Mobs.PaintAll(g, static (mob, g) => mob.Paint(g))),
        new(Space.Ground, "vehicles", static (w, g) => w.Vehicles.PaintAll(g, static (vehicle, g) => vehicle.Paint(g))),
        new(Space.Ground, "others", static (w, g) => w.Characters.PaintAll(g, static (character, g) => character.Paint(g))),
        new(Space.Ground, "the player", static (w, g) => w.Me.Paint(g)),
        new(Space.Ground, "skeletons", static (w, g) => w.PaintSkeletons(g)),
        new(Space.Ground, "skeletons of skills and blows", static (w, g) => w.Skeletons.Paint(g)),
        new(Space.Ground, "what lies over skeletons", static (w, g) => w.PaintOverSkeletons(g)),
        new(Space.Ground, "names of others", static (w, g) => w.Characters.PaintAll(g, static (character, g) => character.PaintName(g))),
        new(Space.Ground, "things on the ground", static (w, g) => w.GroundItems.PaintAll(g, static (item, g) => item.Paint(g))),
        new(Space.Map, "sparks", static (w, g) => w.Effects.Sparks.Paint(g)),
        new(Space.Map, "small effects", static (w, g) => w.Effects.PaintOverlays(g)),
        new(Space.Map, "scenery before figures", static (w, g) => w.Decorations.Paint(g, 3)),
        new(Space.Map, "names of people", static (w, g) => w.Npcs.PaintAll(g, static (npc, g) => npc.PaintName(g))),
        new(Space.Map, "effects before figures", static (w, g) => w.DataEffects.Paint(g, EffectLayer.Front)),
        new(Space.Map, "what people say", static (w, g) => w.PaintSpeechOfPeople(g)),
        new(Space.Map, "what others say", static (w, g) => w.Characters.PaintAll(g, static (character, g) => PaintSpeech(character, g))),
        new(Space.Map, "what the player says", static (w, g) => PaintSpeech(w.Me, g)),
        new(Space.Map, "skills before figures", static (w, g) => w.SkillEffects.Paint(g, EffectLayer.Middle)),
        new(Space.Map, "skills at the front", static (w, g) => w.SkillEffects.Paint(g, EffectLayer.Front)),
        new(Space.Map, "weather before figures", static (w, g) => w.Weather.PaintFront(g)),
        new(Space.Map, "nearest scenery", static (w, g) => w.Decorations.Paint(g, Decorations.NearestLayer)),
        new(Space.Map, "labels", static (w, g) => w.Labels.PaintAll(g, static (label, g) => label.Paint(g))),
        new(Space.Map, "the summons of all", static (w, g) => w.SharedSummons.Paint(g)),
        new(Space.Map, "fog", static (w, g) => w.Weather.PaintFog(g)),
        new(Space.Map, "light", static (w, g) => w.Weather.PaintLight(g)),
        new(Space.Map, "flying texts", static (w, g) => w.Effects.Texts.Paint(g)),
        new(Space.Canvas, "flashes", static (w, g) => w.Screen.Paint(g)),
        new(Space.Ground, "the blinded player", static (w, g) => w.PaintBlinded(g)),
    ];

    /// <summary>What lies over the map.</summary>
    private static readonly Layer[] DisplayLayers =
    [
        new(Space.Canvas, "the fighters' panels", static (w, g) => w.Hands.Hud.PaintPanels(g)),
        new(Space.Canvas, "the way to the next level", static (w, g) => w.Hands.Hud.PaintLevel(g)),
        new(Space.Canvas, "the giant's life", static (w, g) => w.Hands.Hud.PaintGiantBoss(g)),
        new(Space.Canvas, "what the player asked to see", static (w, g) => w.PaintOverlay(g)),
        new(Space.Canvas, "skills and buttons", static (w, g) => w.Hands.Hud.PaintControls(g)),
        new(Space.Canvas, "notices at the lower edge", static (w, g) => w.Hands.Hud.Ticker.Paint(g)),
        new(Space.Canvas, "the way to clan members", static (w, g) => w.Hands.Hud.Clan.Paint(g)),
        new(Space.Canvas, "flashes over the display", static (w, g) => w.PaintFlashOverDisplay(g)),
        new(Space.Canvas, "running effects", static (w, g) => w.Hands.Hud.PaintIcons(g)),
        new(Space.Canvas, "the lucky number", static (w, g) => w.Hands.Hud.Roll.Paint(g)),
        new(Space.Canvas, "the server's text", static (w, g) => w.Hands.Hud.Banner.Paint(g)),
        new(Space.Canvas, "the battle", static (w, g) => w.Hands.Hud.PaintBattle(g)),
        new(Space.Canvas, "the captcha", static (w, g) => w.Hands.Captcha.Paint(g)),
    ];

    /// <summary>Where the painter of a layer begins to count.</summary>
    private enum Space
    {
        /// <summary>At the canvas's corner.</summary>
        Canvas,

        /// <summary>At the canvas's corner, magnified with the world.</summary>
        View,

        /// <summary>At the map's corner.</summary>
        Map,

        /// <summary>At the map's corner, and a little lower: figures stand in the ground, not on its edge.</summary>
        Ground,
    }

    private Char Me => client.MyChar;
    private WorldScreen Hands => client.WorldScreen;

    public void Update()
    {
        InBetween.Remember();
        foreach (var (name, update) in Steps)
        {
            try
            {
                update(this);
            }
            catch (Exception e)
            {
                client.Log.Failure($"Updating {name}", e);
            }
        }
    }

    public void Paint(DrawContext g) => Paint(g, MapLayers);

    public void PaintDisplay(DrawContext g) => Paint(g, DisplayLayers);

    /// <summary>For whoever draws among the figures, over everything else.</summary>
    public void MoveToGround(DrawContext g) => MoveTo(g, Space.Ground);

    /// <summary>For whoever draws among the people of the map.</summary>
    public void MoveToPeople(DrawContext g) => MoveTo(g, Space.Map);

    private void Paint(DrawContext g, Layer[] layers)
    {
        foreach (var layer in layers)
        {
            MoveTo(g, layer.Space);
            try
            {
                layer.Paint(this, g);
            }
            catch (Exception e)
            {
                client.Log.Failure($"Painting {layer.Name}", e);
            }
        }

        g.Reset();
    }

    private void MoveTo(DrawContext g, Space space)
    {
        g.Reset();
        if (space == Space.Canvas)
            return;
        if (Camera.Zoom != 1)
            g.PushScale(Camera.Zoom, 0, 0);
        if (space == Space.View)
            return;
        var (x, y) = Screen.ShakeTicks > 0 ? ShakeSteps[Screen.ShakeTicks % ShakeSteps.Length] : default;
        if (Screen.IsBlasting)
            x += client.Canvas.TickCount % 3 == 0 ? 3 : -3;
        g.Translate(x - Camera.X, y - Camera.Y + (space == Space.Ground ? Background.GroundOffsetY : 0));
    }

    private void UpdateZoom()
    {
        if (Camera.UpdateZoom())
            Camera.PlaceOnMap(Map, Me);
    }

    private void UpdateHelpers() => client.Automation.Update();

    private void UpdateAutoFight() => client.Automation.AutoFight.Update();

    private void UpdateCamera()
    {
        if (Map.IsTrembling && client.Canvas.TickCount % 100 == 0)
            Screen.Shake(30);
        Camera.Update();
        if (Summon.HighestView is { } top)
            Camera.Y = Math.Min(Camera.Y, top);
    }

    private void PaintOverlay(DrawContext g) => client.Automation.InfoOverlay.Paint(g);

    private void PaintFlashOverDisplay(DrawContext g)
    {
        if (Screen.CoversDisplay)
            Screen.Paint(g);
    }

    private void PaintSkeletons(DrawContext g)
    {
        Characters.PaintAll(g, static (character, g) => character.PaintSkeleton(g));
        Me.PaintSkeleton(g);
    }

    private void PaintOverSkeletons(DrawContext g)
    {
        Characters.PaintAll(g, static (character, g) => character.PaintOverSkeleton(g));
        Me.PaintOverSkeleton(g);
    }

    /// <summary>A blast or a flash hides the world; whoever is blinded still sees himself.</summary>
    private void PaintBlinded(DrawContext g)
    {
        if (!Screen.IsBlinded || Screen.CoversDisplay)
            return;
        Me.Paint(g);
        Me.PaintSkeleton(g);
        Me.PaintOverSkeleton(g);
    }

    /// <summary>Whom the boss of this map has swallowed looks out of it.</summary>
    private void PaintSwallowed(DrawContext g)
    {
        if (Map.MapId != SwallowingMap)
            return;
        Characters.PaintAll(g, static (character, g) => PaintSwallowed(character, g));
        PaintSwallowed(Me, g);
    }

    private static void PaintSwallowed(Char character, DrawContext g)
    {
        if (character.Look.IsHeldByGiant)
            character.Look.PaintHeadIcon(g, character.X, character.Y);
    }

    private void PaintGuide(DrawContext g) => client.Guide.PaintRing(g);

    private void PaintSpeechOfPeople(DrawContext g)
    {
        g.Translate(0, -Background.GroundOffsetY);
        Npcs.PaintAll(g, static (npc, g) => PaintSpeech(npc, g));
    }

    private static void PaintSpeech(Char character, DrawContext g) =>
        character.Speech?.Paint(g, character.X, character.Y - character.Height, character.Direction);

    private sealed record Layer(Space Space, string Name, Action<GameWorld, DrawContext> Paint);
}
