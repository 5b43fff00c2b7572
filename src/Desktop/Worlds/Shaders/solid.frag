in vec3 shade;
in vec3 sunny;
in vec3 inSun;

uniform sampler2D sunMap;

out vec4 colour;

void main()
{
    // The map holds how far the light gets; what lies deeper is in shadow, and soon fully.
    float lit = clamp(exp2((texture(sunMap, inSun.xy).r - inSun.z) * 30.0), 0.0, 1.0);
    colour = vec4(hazed(shade + sunny * lit), 1.0);
}
