namespace Tavoro.Hotfix;

public static partial class Constant
{
    /// <summary>Sprites that code asks for by a fixed name.</summary>
    public static class ImgPath
    {
        /// <summary>The frame of a goods icon, by quality.</summary>
        public static readonly IReadOnlyList<string> GoodsFrame =
        [
            "Common_Bg/common_bg_frame_cailiao",
            "Common_Bg/common_bg_frame_n",
            "Common_Bg/common_bg_frame_r",
            "Common_Bg/common_bg_frame_sr",
            "Common_Bg/common_bg_frame_ssr",
            "Common_Bg/common_bg_frame_sp",
        ];
    }
}
