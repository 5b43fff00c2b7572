in vec2 at;

uniform sampler2D source;

out vec4 reach;

void main()
{
    vec2 halfPixel = 0.5 / vec2(textureSize(source, 0));
    reach = (texture(source, at + halfPixel * vec2(-1.5, -0.5)) + texture(source, at + halfPixel * vec2(0.5, -1.5))
        + texture(source, at + halfPixel * vec2(1.5, 0.5)) + texture(source, at + halfPixel * vec2(-0.5, 1.5))) * 0.25;
}
